/*
 * Writes bitmaps to disk as PNG files and shrinks them by a whole factor; the two functions share
 * no state.
 */
#include "Engine/Render/Snapshot.h"

#include <fstream>

namespace Engine {

void SavePng(const Bitmap& pixels, const std::filesystem::path& file) {
    const std::string png = WritePng(pixels);
    std::ofstream stream(file, std::ios::binary);
    stream.write(png.data(), static_cast<std::streamsize>(png.size()));
    // Closing flushes the buffer, so the check below also notices a failure in the last bytes,
    // such as on a full disk.
    stream.close();
    if (!stream) throw std::runtime_error("the picture can't be written to '" + file.string() + "'");
}

Bitmap Downscaled(const Bitmap& large, int times) {
    // Leftover columns and rows are dropped: a width of 5 with `times` 2 gives 2.
    Bitmap small(large.width / times, large.height / times);
    for (int y = 0; y < small.height; ++y) {
        for (int x = 0; x < small.width; ++x) {
            for (int channel = 0; channel < 4; ++channel) {
                int sum = 0;
                for (int i = 0; i < times * times; ++i) {
                    sum += large.At(x * times + i % times, y * times + i / times)[channel];
                }
                small.At(x, y)[channel] = static_cast<std::uint8_t>(sum / (times * times));
            }
        }
    }
    return small;
}

}  // namespace Engine

/*
 * Checks, decodes and writes PNG files, and prepares textures for the graphics device. FromPng
 * only checks the file and stores it; with a device, StartDecoding then decodes it and makes the
 * premultiplied mipmaps on another thread, and DeviceLevels collects the result. Pixels decodes
 * separately, on demand, and keeps a copy whose colours aren't premultiplied. Once that copy
 * exists, DeviceLevels uses it instead of the file, so that changes made by code reach the device.
 */
#include "Engine/Render/Texture.h"

#include <png.h>

#include "Engine/Core/Log.h"
#include "Engine/Render/Graphics.h"

namespace Engine {
namespace {

// PNG stores its numbers with the highest byte first. The cast to unsigned keeps bytes above 127
// from being extended with ones.
std::uint32_t Number(std::string_view bytes) {
    std::uint32_t value = 0;
    for (const char byte : bytes.substr(0, 4)) value = value << 8 | static_cast<unsigned char>(byte);
    return value;
}

// Returns an empty bitmap if the data is damaged.
Bitmap ReadPng(std::string_view file) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) return {};
    image.format = PNG_FORMAT_RGBA;
    Bitmap pixels(static_cast<int>(image.width), static_cast<int>(image.height));
    // A negative row length stores the rows from the bottom up.
    if (!png_image_finish_read(&image, nullptr, pixels.pixels.data(), -4 * pixels.width, nullptr)) return {};
    return pixels;
}

// Adding 127 before the division rounds to the nearest value: a channel of 200 with an opacity of
// 128 becomes 100.
void MultiplyOpacity(Bitmap& bitmap) {
    for (std::size_t i = 0; i < bitmap.pixels.size(); i += 4) {
        const int opacity = bitmap.pixels[i + 3];
        if (opacity == 255) continue;
        for (std::size_t c = i; c < i + 3; ++c) {
            bitmap.pixels[c] = static_cast<std::uint8_t>((bitmap.pixels[c] * opacity + 127) / 255);
        }
    }
}

// Returns the picture at half its size: each pixel is the average of four. Skips the middle row or column of
// an odd side.
Bitmap Halved(const Bitmap& from) {
    // Both sides must be at least 2 for a result that isn't empty; LevelCount sees to this by
    // allowing mipmaps only from 4 pixels on. For a length of 5, `begin` returns 0 and 3, so the
    // pairs are 0, 1 and 3, 4, and 2 is skipped.
    Bitmap to(from.width / 2, from.height / 2);
    const auto begin = [](int place, int length) {
        return 2 * place + (place < length / 4 ? 0 : length % 2);
    };
    for (int y = 0; y < to.height; ++y) {
        const std::uint8_t* const row = from.At(0, begin(y, from.height));
        const std::uint8_t* const next = row + 4 * static_cast<std::ptrdiff_t>(from.width);
        std::uint8_t* target = to.At(0, y);
        for (int x = 0; x < to.width; ++x) {
            const int at = 4 * begin(x, from.width);
            for (int c = at; c < at + 4; ++c) {
                *target++ = static_cast<std::uint8_t>((row[c] + row[c + 4] + next[c] + next[c + 4] + 2) / 4);
            }
        }
    }
    return to;
}

}  // namespace

void Bitmap::Fill(const Color& color) {
    const std::uint32_t value = Pack(color);
    // Copies the four bytes as they are in memory: red comes first, as Bitmap needs it, because
    // the processor stores the lowest byte first.
    for (std::size_t i = 0; i < pixels.size(); i += 4) std::memcpy(&pixels[i], &value, 4);
}

std::uint32_t Pack(const Color& color) {
    // Adding a half rounds instead of cutting off: 0.5 becomes 128. Clamping keeps a channel from
    // spilling into the next one.
    const auto byte = [](float value) { return static_cast<std::uint32_t>(Clamp01(value) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

std::optional<PngSize> CheckPng(const std::string& name, std::string_view file) {
    const auto refuse = [&](const std::string& why) {
        WriteLog(LogLevel::Error, "The picture '" + name + "' " + why);
        return std::nullopt;
    };
    constexpr std::string_view signature = "\x89PNG\r\n\x1a\n";
    constexpr std::size_t headSize = 12;  // of each chunk: length, kind and checksum
    if (!file.starts_with(signature) || file.substr(12, 4) != "IHDR" || file.size() < 33)
        return refuse("isn't a PNG file");
    const std::uint32_t width = Number(file.substr(16)), height = Number(file.substr(20));
    // The sides are compared while still unsigned, so huge values are refused here rather than
    // turning negative in the casts to int below.
    if (width == 0 || height == 0 || width > Texture::MaxSide || height > Texture::MaxSide) {
        return refuse("has " + std::to_string(width) + " x " + std::to_string(height) + " pixels; " +
                      std::to_string(Texture::MaxSide) + " is the maximum for each side");
    }
    // Walks from chunk to chunk by their lengths until IEND, without looking at contents or
    // checksums. Damage inside a chunk is only found when the picture is decoded.
    std::string_view rest = file.substr(signature.size());
    while (rest.size() >= headSize) {
        const std::size_t length = Number(rest);
        if (rest.substr(4, 4) == "IEND") return PngSize{static_cast<int>(width), static_cast<int>(height)};
        // The loop condition keeps the subtraction from wrapping around. Adding headSize to a
        // length from the file could overflow where std::size_t has 32 bits.
        if (length > rest.size() - headSize) break;
        rest.remove_prefix(headSize + length);
    }
    return refuse("is truncated");
}

std::string WritePng(const Bitmap& pixels) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(pixels.width);
    image.height = static_cast<png_uint_32>(pixels.height);
    image.format = PNG_FORMAT_RGBA;
    // This is an upper bound for the size. Writing replaces it with the real size, to which the
    // string is cut afterwards.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string file(size, '\0');
    const int row = -4 * pixels.width;
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, pixels.pixels.data(), row, nullptr)) {
        throw std::runtime_error(std::string("a picture can't be written: ") + image.message);
    }
    file.resize(size);
    return file;
}

std::unique_ptr<Texture> Texture::FromPng(std::string name, std::string file) {
    const auto size = CheckPng(name, file);
    if (!size) return nullptr;
    std::unique_ptr<Texture> texture(new Texture(size->width, size->height));
    texture->SetName(std::move(name));
    texture->encoded.push_back({std::move(file), 0, 0, size->width, size->height});
    texture->StartDecoding();
    return texture;
}

Texture::Texture(Bitmap content) : width(content.width), height(content.height), pixels(std::move(content)) {}

Texture::~Texture() {
    if (Graphics* graphics = Graphics::Current()) graphics->Forget(*this);
}

// Also runs on the decoding thread, so it reads only the size and the encoded files and leaves
// `pixels` alone. Damage is merely noted, for TakeLevels to log; the cell of a damaged file stays
// transparent.
Texture::Decoded Texture::Decode() const {
    Decoded all{{Bitmap(width, height)}};
    Bitmap& picture = all.levels.front();
    for (const EncodedPicture& part : encoded) {
        const Bitmap content = ReadPng(part.file);
        if (content.width == 0) {
            all.isDamaged = true;
            continue;
        }
        for (int row = 0; row < part.height; ++row) {
            // Clamping repeats the outermost rows in the padding. For a picture 5 pixels high in a
            // cell of 16 with an edge of 4, rows 0 to 3 take source row 0, rows 4 to 8 the
            // picture, and rows 9 to 15 source row 4.
            const std::uint8_t* source = content.At(0, std::clamp(row - part.edge, 0, content.height - 1));
            std::uint8_t* target = picture.At(part.x, part.y + row);
            for (int x = 0; x < part.edge; ++x) std::memcpy(target + 4 * x, source, 4);
            std::memcpy(target + 4 * part.edge, source, 4u * static_cast<unsigned>(content.width));
            for (int x = part.edge + content.width; x < part.width; ++x) {
                std::memcpy(target + 4 * x, source + 4 * (content.width - 1), 4);
            }
        }
    }
    return all;
}

Texture::MipLevels Texture::TakeLevels(Decoded content) const {
    if (content.isDamaged) WriteLog(LogLevel::Error, "Texture '" + Name() + "' contains a damaged PNG file");
    return std::move(content.levels);
}

void Texture::StartDecoding() {
    if (!Graphics::Current()) return;
    // The task uses this object, so the object must outlive it. The destructor of a future from
    // std::async waits for the task, and `decoding` is declared after `encoded`, so it is
    // destroyed first, while the files still exist.
    decoding = std::async(std::launch::async, [this] {
        Decoded content = Decode();
        content.levels = MakeDeviceLevels(std::move(content.levels.front()));
        return content;
    });
}

Texture::MipLevels Texture::DeviceLevels() const {
    // The result can be taken once: get() leaves the future invalid, and a later call decodes the
    // file again. If `pixels` is filled, the result is ignored, as the pixels may have been
    // changed.
    if (pixels.pixels.empty() && decoding.valid()) return TakeLevels(decoding.get());
    // Don't keep the decoded pixels here, too: the device has them, and the file can be decoded again.
    return MakeDeviceLevels(pixels.pixels.empty() ? TakeLevels(Decode()).front() : pixels);
}

// Takes the picture by value, so that premultiplying it doesn't alter `pixels`.
Texture::MipLevels Texture::MakeDeviceLevels(Bitmap picture) const {
    MultiplyOpacity(picture);
    MipLevels levels;
    levels.push_back(std::move(picture));
    while (std::ssize(levels) < LevelCount()) levels.push_back(Halved(levels.back()));
    return levels;
}

const Bitmap& Texture::Pixels() const {
    if (pixels.pixels.empty()) pixels = TakeLevels(Decode()).front();
    return pixels;
}

Bitmap& Texture::ChangePixels() {
    // Fills `pixels` first if necessary. All rows are then marked, since the caller may write to
    // any of them.
    Pixels();
    RowsChanged(0, height);
    return pixels;
}

// Keeps a single range, `to` excluded, that covers all changes: rows 10 to 20 and then 60 to 70
// give 10 to 70. Equal ends mean that nothing has changed; then the start has to be replaced, or
// the minimum with an old 0 would add rows 0 to 60.
void Texture::RowsChanged(int from, int to) {
    if (changedFrom == changedTo) changedFrom = from;
    changedFrom = std::min(changedFrom, from);
    changedTo = std::max(changedTo, to);
}

}  // namespace Engine

#pragma once

#include <future>

#include "Engine/Assets/Asset.h"
#include "Engine/Core/Maths.h"

namespace Engine {

// Packs a colour into four bytes, red in the lowest one.
std::uint32_t Pack(const Color& color);

// Pixels in memory: red, green, blue and alpha bytes, rows from the bottom up.
struct Bitmap {
    Bitmap() = default;
    Bitmap(int width, int height) : width(width), height(height), pixels(4u * width * height) {}
    std::uint8_t* At(int x, int y) { return &pixels[4 * (static_cast<std::size_t>(y) * width + x)]; }
    const std::uint8_t* At(int x, int y) const { return const_cast<Bitmap*>(this)->At(x, y); }
    void Fill(const Color& color);

    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;
};

// A picture that can be drawn: read from a PNG, created by code, or rendered by a camera (RenderTexture).
// Without a graphics device, PNGs stay undecoded and cost next to nothing.
class Texture : public Asset {
public:
    static constexpr int MaxSide = 4096;
    enum class Filter { Smooth, Sharp };

    // Takes the content of a PNG file. Logs an error and returns null if it is invalid, truncated, or larger
    // than MaxSide; this is checked before memory is allocated for the pixels.
    static std::unique_ptr<Texture> FromPng(std::string name, std::string file);
    explicit Texture(Bitmap pixels);
    ~Texture() override;

    int Width() const { return width; }
    int Height() const { return height; }
    // Call ChangePixels to write: changes become visible in the next frame.
    const Bitmap& Pixels() const;
    Bitmap& ChangePixels();

    Filter filter = Filter::Smooth;

protected:
    Texture(int width, int height) : width(width), height(height) {}
    // For white textures: one opacity per pixel, instead of other pixels. Null for all others.
    virtual const std::uint8_t* Opacities() const { return nullptr; }
    void RowsChanged(int from, int to);

private:
    friend class DeviceTextures;
    friend class SpriteAtlas;
    // A PNG that isn't decoded yet, and its cell in the texture. The padding around it (`edge` pixels at the
    // left and bottom, the rest of the cell at the right and top) repeats its outermost pixels, so that
    // scaling doesn't blend in the neighbours.
    struct EncodedPicture {
        std::string file;
        int x = 0, y = 0;
        int width = 0, height = 0;  // of the cell
        int edge = 0;
    };
    // A picture, followed by its mipmaps.
    using MipLevels = std::vector<Bitmap>;
    struct Decoded {
        MipLevels levels;
        bool isDamaged = false;
    };
    Decoded Decode() const;  // without mipmaps
    MipLevels TakeLevels(Decoded content) const;
    // Starts to decode on another thread, so that no frame has to wait for it.
    void StartDecoding();
    // Returns what is uploaded to the graphics device. Alpha is premultiplied: otherwise, scaling would blend
    // in the colours of transparent neighbours.
    MipLevels DeviceLevels() const;
    MipLevels MakeDeviceLevels(Bitmap picture) const;
    int LevelCount() const { return std::min(width, height) < 4 ? 1 : 3; }

    int width, height;
    std::vector<EncodedPicture> encoded;
    mutable Bitmap pixels;                       // empty until they are requested
    mutable std::future<Decoded> decoding;       // being decoded for the device
    mutable int changedFrom = 0, changedTo = 0;  // rows that aren't uploaded yet
};

// Returns the content of a PNG file.
std::string WritePng(const Bitmap& pixels);
struct PngSize {
    int width, height;
};
// Returns the size of a PNG file. Logs an error if it is invalid, truncated, or larger than MaxSide.
std::optional<PngSize> CheckPng(const std::string& name, std::string_view file);

}  // namespace Engine

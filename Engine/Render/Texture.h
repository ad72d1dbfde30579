#pragma once

#include <future>

#include "Engine/Assets/Asset.h"
#include "Engine/Core/Maths.h"

namespace Engine {

// Four bytes, red in the lowest one.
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

// A picture that can be drawn: read from a PNG, made by code, or drawn into by a camera (RenderTexture).
// It reaches the graphics device when it is first drawn, so without a picture it costs next to nothing.
class Texture : public Asset {
public:
    static constexpr int MaxSide = 4096;
    enum class Filter { Smooth, Sharp };

    // The content of a PNG file. None, and a line in the log, when it is no whole PNG or has a side above
    // MaxSide; that is known from its frame, before memory is taken for the pixels.
    static std::unique_ptr<Texture> FromPng(std::string name, std::string file);
    explicit Texture(Bitmap pixels);
    ~Texture() override;

    int Width() const { return width; }
    int Height() const { return height; }
    // To read, and to write: what changed is drawn from the next frame on.
    const Bitmap& Pixels() const;
    Bitmap& ChangePixels();

    Filter filter = Filter::Smooth;

protected:
    Texture(int width, int height) : width(width), height(height) {}
    // One byte a pixel, for textures that are white with this opacity; they have no other pixels.
    virtual const std::uint8_t* Opacities() const { return nullptr; }
    void RowsChanged(int from, int to);

private:
    friend class DeviceTextures;
    friend class SpriteAtlas;
    // A PNG that waits for somebody who wants its pixels. Around it, `edge` pixels to the left and below and
    // what is left of its room to the right and above, its own border goes on: drawn scaled, it must not take
    // the colours of its neighbours.
    struct Packed {
        std::string file;
        int x = 0, y = 0;
        int width = 0, height = 0;  // of its room
        int edge = 0;
    };
    // A picture, and behind it smaller copies, each half as large as the one before.
    using Levels = std::vector<Bitmap>;
    struct Unpacked {
        Levels levels;
        bool isDamaged = false;
    };
    Unpacked Unpack() const;  // the picture alone
    Levels Checked(Unpacked content) const;
    // Unpacks on another thread what will soon be drawn, so that no frame has to wait for it.
    void UnpackSoon();
    // What the device gets. The smaller copies are for where the picture is drawn much smaller. The opacity
    // is multiplied into the colours, or smooth scaling would take some from transparent neighbours.
    Levels DeviceLevels() const;
    Levels MakeDeviceLevels(Bitmap picture) const;
    int LevelCount() const { return std::min(width, height) < 4 ? 1 : 3; }

    int width, height;
    std::vector<Packed> packed;
    mutable Bitmap pixels;                       // empty until somebody asks for them
    mutable std::future<Unpacked> unpacked;      // for the device
    mutable int changedFrom = 0, changedTo = 0;  // rows that the graphics device has not got yet
};

// PNG files of pixels, and back.
std::string WritePng(const Bitmap& pixels);
struct PngSize {
    int width, height;
};
// Of a whole PNG file with no side above Texture::MaxSide; else none, and a line in the log.
std::optional<PngSize> CheckPng(const std::string& name, std::string_view file);

}  // namespace Engine

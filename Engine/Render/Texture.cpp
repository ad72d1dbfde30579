#include "Engine/Render/Texture.h"

#include <png.h>

#include "Engine/Core/Log.h"
#include "Engine/Render/Graphics.h"

namespace Engine {
namespace {

std::uint32_t Number(std::string_view bytes) {
    std::uint32_t value = 0;
    for (const char byte : bytes.substr(0, 4)) value = value << 8 | static_cast<unsigned char>(byte);
    return value;
}

// Red, green, blue and alpha, from the bottom up; empty when the data inside is damaged.
Bitmap ReadPng(std::string_view file) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) return {};
    image.format = PNG_FORMAT_RGBA;
    Bitmap pixels(static_cast<int>(image.width), static_cast<int>(image.height));
    // A negative row length asks for the last row first.
    if (!png_image_finish_read(&image, nullptr, pixels.pixels.data(), -4 * pixels.width, nullptr)) return {};
    return pixels;
}

void MultiplyOpacity(Bitmap& bitmap) {
    for (std::size_t i = 0; i < bitmap.pixels.size(); i += 4) {
        const int opacity = bitmap.pixels[i + 3];
        if (opacity == 255) continue;
        for (std::size_t c = i; c < i + 3; ++c) {
            bitmap.pixels[c] = static_cast<std::uint8_t>((bitmap.pixels[c] * opacity + 127) / 255);
        }
    }
}

}  // namespace

void Bitmap::Fill(const Color& color) {
    const std::uint32_t value = Pack(color);
    for (std::size_t i = 0; i < pixels.size(); i += 4) std::memcpy(&pixels[i], &value, 4);
}

std::uint32_t Pack(const Color& color) {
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
        return refuse("is no PNG");
    const std::uint32_t width = Number(file.substr(16)), height = Number(file.substr(20));
    if (width == 0 || height == 0 || width > Texture::MaxSide || height > Texture::MaxSide) {
        return refuse("measures " + std::to_string(width) + " x " + std::to_string(height) + " pixels; " +
                      std::to_string(Texture::MaxSide) + " is the most a side may have");
    }
    std::string_view rest = file.substr(signature.size());
    while (rest.size() >= headSize) {
        const std::size_t length = Number(rest);
        if (rest.substr(4, 4) == "IEND") return PngSize{static_cast<int>(width), static_cast<int>(height)};
        if (length > rest.size() - headSize) break;
        rest.remove_prefix(headSize + length);
    }
    return refuse("is cut off");
}

std::string WritePng(const Bitmap& pixels) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(pixels.width);
    image.height = static_cast<png_uint_32>(pixels.height);
    image.format = PNG_FORMAT_RGBA;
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
    texture->packed.push_back({std::move(file), 0, 0, size->width, size->height});
    texture->UnpackSoon();
    return texture;
}

Texture::Texture(Bitmap content) : width(content.width), height(content.height), pixels(std::move(content)) {}

Texture::~Texture() {
    if (Graphics* graphics = Graphics::Current()) graphics->Forget(*this);
}

Texture::Unpacked Texture::Unpack() const {
    Unpacked all{Bitmap(width, height)};
    for (const Packed& part : packed) {
        const Bitmap content = ReadPng(part.file);
        if (content.width == 0) {
            all.isDamaged = true;
            continue;
        }
        for (int row = 0; row < part.height; ++row) {
            const std::uint8_t* source = content.At(0, std::clamp(row - part.edge, 0, content.height - 1));
            std::uint8_t* target = all.pixels.At(part.x, part.y + row);
            for (int x = 0; x < part.edge; ++x) std::memcpy(target + 4 * x, source, 4);
            std::memcpy(target + 4 * part.edge, source, 4u * static_cast<unsigned>(content.width));
            for (int x = part.edge + content.width; x < part.width; ++x) {
                std::memcpy(target + 4 * x, source + 4 * (content.width - 1), 4);
            }
        }
    }
    return all;
}

const Bitmap& Texture::Checked(const Unpacked& content) const {
    if (content.isDamaged) WriteLog(LogLevel::Error, "A picture of '" + Name() + "' is damaged");
    return content.pixels;
}

void Texture::UnpackSoon() {
    if (!Graphics::Current()) return;
    unpacked = std::async(std::launch::async, [this] {
        Unpacked content = Unpack();
        MultiplyOpacity(content.pixels);
        return content;
    });
}

Bitmap Texture::DevicePixels() const {
    if (pixels.pixels.empty() && unpacked.valid()) return Checked(unpacked.get());
    // What came from a file needs no second copy beside the device's.
    Bitmap copy = pixels.pixels.empty() ? Checked(Unpack()) : pixels;
    MultiplyOpacity(copy);
    return copy;
}

const Bitmap& Texture::Pixels() const {
    if (pixels.pixels.empty()) pixels = Checked(Unpack());
    return pixels;
}

Bitmap& Texture::ChangePixels() {
    Pixels();
    RowsChanged(0, height);
    return pixels;
}

void Texture::RowsChanged(int from, int to) {
    if (changedFrom == changedTo) changedFrom = from;
    changedFrom = std::min(changedFrom, from);
    changedTo = std::max(changedTo, to);
}

}  // namespace Engine

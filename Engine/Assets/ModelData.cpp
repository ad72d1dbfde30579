/*
 * Parses a binary glTF file from memory and hands out its numbers, integers and pictures as
 * copies. The constructor limits size and nesting before the library parses anything. Numbers and
 * Integers get their memory range from Check, which follows an accessor through its view to the
 * buffer and returns a View that their loops can walk without further range checks. Picture has no
 * accessor, so it checks its range itself. Failures are reported as std::runtime_error.
 */
#include "Engine/Assets/ModelData.h"

namespace Engine {
namespace {

// This also keeps the file's size within the range of the `unsigned` that the library takes.
constexpr std::size_t MaxBytes = 64u << 20;

// The library parses JSON recursively: a file with very deep nesting would overflow the stack.
void CheckNesting(const std::string& file) {
    int depth = 0;
    bool inText = false;
    // The header: "glTF", version, length, then length and type of the JSON chunk.
    std::uint32_t length = 0;
    // The JSON starts at offset 20, after 12 bytes of file header and 8 bytes of chunk header. The
    // first 4 bytes of the latter, at offset 12, are its length.
    if (file.size() < 20) throw std::runtime_error("not a binary glTF file (.glb)");
    std::memcpy(&length, file.data() + 12, sizeof length);
    // A damaged length may exceed the file: the scan then stops at the file's end.
    const std::size_t end = std::min<std::size_t>(file.size(), 20 + static_cast<std::size_t>(length));
    for (std::size_t i = 20; i < end; ++i) {
        const char c = file[i];
        if (inText) {
            // An escaped character can't end the text, so it is skipped. `inText` stays true,
            // because `c` is still the backslash. Brackets within text don't count as nesting.
            if (c == '\\') ++i;
            inText = c != '"';
        } else if (c == '"') {
            inText = true;
        } else if (c == '[' || c == '{') {
            if (++depth > 64) throw std::runtime_error("the JSON is nested too deeply");
        } else if (c == ']' || c == '}') {
            --depth;
        }
    }
}

float Read(const std::uint8_t* from, int type, bool isNormalized) {
    // Copies the bytes instead of casting the pointer, because the data may lie at an address that
    // isn't aligned for its type.
    const auto as = [&](auto zero) {
        std::memcpy(&zero, from, sizeof zero);
        return zero;
    };
    const auto share = [&](auto value, float most) {
        // Signed types reach one step further below zero than above it: for a byte, -128 / 127 is
        // about -1.008, which the limit turns into -1.
        return isNormalized ? std::max(static_cast<float>(value) / most, -1.0f) : static_cast<float>(value);
    };
    switch (type) {
        case TINYGLTF_COMPONENT_TYPE_BYTE:
            return share(as(std::int8_t()), 127);
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
            return share(as(std::uint8_t()), 255);
        case TINYGLTF_COMPONENT_TYPE_SHORT:
            return share(as(std::int16_t()), 32767);
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
            return share(as(std::uint16_t()), 65535);
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT:
            return static_cast<float>(as(std::uint32_t()));
        default:
            return as(float());
    }
}

}  // namespace

ModelData::ModelData(const std::string& file) {
    if (file.size() > MaxBytes) throw std::runtime_error("the file is larger than 64 MB");
    CheckNesting(file);
    tinygltf::TinyGLTF loader;
    // Pictures are decoded later, when they are drawn. Models must not refer to files on this machine.
    loader.SetImageLoader([](tinygltf::Image*, int, std::string*, std::string*, int, int,
                             const unsigned char*, int, void*) { return true; },
                          nullptr);
    loader.SetFsCallbacks(
        {[](const std::string&, void*) { return false; },
         [](const std::string&, void*) { return std::string(); },
         [](std::vector<unsigned char>*, std::string*, const std::string&, void*) { return false; },
         [](std::string*, const std::string&, const std::vector<unsigned char>&, void*) { return false; },
         nullptr});
    std::string error, warning;
    // The library's message may have several lines, of which only the first is passed on.
    if (!loader.LoadBinaryFromMemory(&model, &error, &warning,
                                     reinterpret_cast<const unsigned char*>(file.data()),
                                     static_cast<unsigned>(file.size()))) {
        throw std::runtime_error(error.empty() ? "not a binary glTF file (.glb)"
                                               : error.substr(0, error.find('\n')));
    }
}

// The returned View points into the buffers of `model`, and is valid only as long as these don't
// change.
ModelData::View ModelData::Check(int index) const {
    const tinygltf::Accessor& accessor = At(model.accessors, index, "accessor");
    const tinygltf::BufferView& view = At(model.bufferViews, accessor.bufferView, "buffer view");
    const tinygltf::Buffer& buffer = At(model.buffers, view.buffer, "buffer");
    const auto fail = [&] {
        throw std::runtime_error("accessor " + std::to_string(index) + " doesn't fit into its buffer");
    };
    // If the view states no stride, this is the size of a tightly packed element. It is -1 if the
    // stride is invalid.
    const int stride = accessor.ByteStride(view);
    const int components = tinygltf::GetNumComponentsInType(static_cast<std::uint32_t>(accessor.type)),
              bytes = tinygltf::GetComponentSizeInBytes(static_cast<std::uint32_t>(accessor.componentType));
    // Wider components would overflow the 4-byte elements that Integers copies into. Sparse
    // accessors keep some of their values elsewhere, which one View can't describe.
    if (stride <= 0 || components <= 0 || bytes <= 0 || bytes > 4 || accessor.sparse.isSparse) fail();
    const auto size = static_cast<std::size_t>(components * bytes), step = static_cast<std::size_t>(stride);
    // Offsets are compared before they are subtracted, so that the unsigned differences here and
    // below can't wrap around.
    if (view.byteOffset > buffer.data.size() || view.byteLength > buffer.data.size() - view.byteOffset ||
        accessor.byteOffset > view.byteLength || size > step)
        fail();
    const std::size_t room = view.byteLength - accessor.byteOffset;
    // The last element needs only `size` bytes, not a whole step. With a room of 100, a step of 16
    // and a size of 12, (100 - 12) / 16 = 5 allows 6 elements, and the last one ends at 5 * 16 +
    // 12 = 92. Dividing avoids the overflow that multiplying a huge count could cause.
    if (accessor.count == 0 || size > room || accessor.count - 1 > (room - size) / step) fail();
    return {buffer.data.data() + view.byteOffset + accessor.byteOffset,
            accessor.count,
            step,
            components,
            accessor.componentType,
            accessor.normalized};
}

std::vector<float> ModelData::Numbers(int accessor, int components) const {
    const View view = Check(accessor);
    if (view.components != components)
        throw std::runtime_error("accessor " + std::to_string(accessor) + " has " +
                                 std::to_string(view.components) + " components instead of " +
                                 std::to_string(components));
    const int bytes = tinygltf::GetComponentSizeInBytes(static_cast<std::uint32_t>(view.type));
    std::vector<float> numbers;
    // Check has limited the count by the buffer's size, so that a damaged count can't demand
    // excessive memory here.
    numbers.reserve(view.count * static_cast<std::size_t>(components));
    for (std::size_t i = 0; i < view.count; ++i) {
        for (int c = 0; c < components; ++c) {
            const float number = Read(view.first + i * view.stride + c * bytes, view.type, view.isNormalized);
            // Callers depend on finite numbers: a NaN among the times of a curve, for example,
            // would break its sorted order and the search in it.
            if (!std::isfinite(number))
                throw std::runtime_error("accessor " + std::to_string(accessor) +
                                         " contains NaN or infinity");
            numbers.push_back(number);
        }
    }
    return numbers;
}

std::vector<std::uint32_t> ModelData::Integers(int accessor) const {
    const View view = Check(accessor);
    // The elements start as 0, because narrower types fill only their low bytes: the two bytes 34
    // 12 (hexadecimal) become 0x1234.
    std::vector<std::uint32_t> integers(view.count);
    const auto bytes =
        static_cast<std::size_t>(tinygltf::GetComponentSizeInBytes(static_cast<std::uint32_t>(view.type)));
    if (view.components != 1 || view.type == TINYGLTF_COMPONENT_TYPE_FLOAT)
        throw std::runtime_error("accessor " + std::to_string(accessor) + " doesn't contain integers");
    for (std::size_t i = 0; i < view.count; ++i)
        std::memcpy(&integers[i], view.first + i * view.stride, bytes);  // little-endian, as the file
    return integers;
}

// An image that isn't stored in a buffer view has the index -1 there, for which At throws.
std::string ModelData::Picture(int image) const {
    const tinygltf::BufferView& view =
        At(model.bufferViews, At(model.images, image, "image").bufferView, "buffer view");
    const tinygltf::Buffer& buffer = At(model.buffers, view.buffer, "buffer");
    if (view.byteOffset > buffer.data.size() || view.byteLength > buffer.data.size() - view.byteOffset)
        throw std::runtime_error("image " + std::to_string(image) + " doesn't fit into its buffer");
    return {reinterpret_cast<const char*>(buffer.data.data()) + view.byteOffset, view.byteLength};
}

}  // namespace Engine

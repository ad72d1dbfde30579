#pragma once

#include <tiny_gltf.h>

#include "Engine/Core/Maths.h"

// Parses a glTF file, and checks every access to its buffers. Used only by ModelFile and ModelClips.
namespace Engine {

class ModelData {
public:
    // Throws std::runtime_error if this isn't a complete binary glTF file.
    explicit ModelData(const std::string& file);

    // Returns an element of one of the model's lists. Throws std::runtime_error if the index is invalid.
    template <class T>
    static const T& At(const std::vector<T>& all, int index, const char* what) {
        if (index < 0 || static_cast<std::size_t>(index) >= all.size())
            throw std::runtime_error("there is no " + std::string(what) + " " + std::to_string(index));
        return all[static_cast<std::size_t>(index)];
    }
    // Returns all numbers of an accessor; normalized integers become fractions. Throws std::runtime_error if
    // it has another number of components or doesn't fit into its buffer.
    std::vector<float> Numbers(int accessor, int components) const;
    std::vector<std::uint32_t> Integers(int accessor) const;
    // Returns a picture's PNG file.
    std::string Picture(int image) const;

    tinygltf::Model model;

private:
    struct View {
        const std::uint8_t* first;
        std::size_t count, stride;
        int components, type;
        bool isNormalized;
    };
    View Check(int accessor) const;
};

// Conversion from right-handed coordinates (glTF) to left-handed ones (the engine).
inline Vector3 Mirrored(const float* v) { return {-v[0], v[1], v[2]}; }
inline Quaternion MirroredRotation(const float* q) { return {q[0], -q[1], -q[2], q[3]}; }

}  // namespace Engine

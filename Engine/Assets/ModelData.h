#pragma once

#include <tiny_gltf.h>

#include "Engine/Core/Maths.h"

// The bytes of a glTF file, read through the library and checked before anything is made of them. Only for
// ModelFile and what belongs to it.
namespace Engine {

class ModelData {
public:
    // Throws std::runtime_error when it is no whole glTF binary.
    explicit ModelData(const std::string& file);

    // A part of the library's model by its number. Throws when there is none.
    template <class T>
    static const T& At(const std::vector<T>& all, int index, const char* what) {
        if (index < 0 || static_cast<std::size_t>(index) >= all.size())
            throw std::runtime_error("there is no " + std::string(what) + " " + std::to_string(index));
        return all[static_cast<std::size_t>(index)];
    }
    // All numbers of an accessor, which has to have so many components. Integers that stand for shares come
    // as shares. Throws when it doesn't fit into its buffer.
    std::vector<float> Numbers(int accessor, int components) const;
    std::vector<std::uint32_t> Integers(int accessor) const;
    // A picture's PNG file.
    std::string Picture(int image) const;

    tinygltf::Model model;

private:
    struct View {
        const std::uint8_t* first;
        std::size_t count, stride;
        int components, type;
        bool isShare;
    };
    View Check(int accessor) const;
};

// glTF has x to the left of who looks along z, the engine to the right.
inline Vector3 Mirrored(const float* v) { return {-v[0], v[1], v[2]}; }
inline Quaternion MirroredTurn(const float* q) { return {q[0], -q[1], -q[2], q[3]}; }

}  // namespace Engine

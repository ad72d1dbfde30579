#pragma once

#include <filesystem>

#include "Engine/Core/Application.h"
#include "Engine/Render/Display.h"
#include "Engine/Render/Texture.h"

// A picture that contains many small pictures of the screen, with their names.
class ContactSheet {
public:
    std::size_t Count() const { return pictures.size(); }
    void Add(const std::string& name, const Engine::Bitmap& picture);
    // The client can't show anything else afterwards. Without `columns`, the sheet is nearly square.
    void Save(Engine::Application& app, Engine::Display& display, const std::filesystem::path& file,
              int columns = 0) const;

private:
    struct Picture {
        std::string name;
        std::unique_ptr<Engine::Texture> texture;
    };
    std::vector<Picture> pictures;
};

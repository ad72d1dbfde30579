#pragma once

#include <filesystem>

#include "Engine/Core/Application.h"
#include "Engine/Render/Display.h"
#include "Engine/Render/Texture.h"

// Many pictures of the screen on one, small and with their names.
class ContactSheet {
public:
    std::size_t Count() const { return pictures.size(); }
    void Add(const std::string& name, const Engine::Bitmap& picture);
    // The client shows it, and nothing else any more. Without a number of columns it becomes about square.
    void Save(Engine::Application& app, Engine::Display& display, const std::filesystem::path& file,
              int columns = 0) const;

private:
    struct Picture {
        std::string name;
        std::unique_ptr<Engine::Texture> texture;
    };
    std::vector<Picture> pictures;
};

#pragma once

#include <map>
#include <memory>
#include <pugixml.hpp>

#include "Engine/Assets/BundleFile.h"
#include "Engine/Core/Object.h"

// How bundles make assets of their files. Only the sources beside this header use it.
namespace Engine {

// A file on its way to an asset. Reading needs no main thread.
struct AssetFile {
    explicit AssetFile(BundleFile file);

    std::string name;  // the asset's: the file's without its suffix
    // ".png", or for an XML file the name of its root element: "scene".
    std::string kind;
    std::string content;
    std::unique_ptr<pugi::xml_document> xml;
    std::string error;    // why it can't be read
    bool isPart = false;  // of another asset, and none itself
};

using Fits = bool (*)(const Object&);

class BundleContent : public std::enable_shared_from_this<BundleContent> {
public:
    BundleContent(std::string name, std::vector<AssetFile> files);
    ~BundleContent();
    BundleContent(const BundleContent&) = delete;

    const std::string& Name() const { return name; }
    bool HoldsScenes() const;
    // The loaded one that holds this scene.
    static std::shared_ptr<BundleContent> WithScene(std::string_view name);
    Object* Get(std::string_view name, Fits fits);
    // Makes the next assets of the bundle until the time is up; false when there are more.
    bool MakeAll(float seconds);
    float MadeShare() const;  // of all its assets, from 0 to 1
    std::vector<Object*> All() const;

    // What a file of this bundle means by a name: its own asset, else that of any loaded bundle.
    Object* Find(std::string_view name, Fits fits);
    static Object* FindLoaded(std::string_view name, Fits fits);
    // The same for the style of a template; an empty node when there is none.
    pugi::xml_node FindStyle(std::string_view name) const;
    // A part of another asset.
    AssetFile* Part(std::string_view fileName);
    // Takes what an asset needs and nobody asks for by name.
    template <class T>
    T& Own(std::unique_ptr<T> asset) {
        T& owned = *asset;
        nameless.push_back(std::move(asset));
        return owned;
    }

private:
    friend std::string Where(const pugi::xml_node& node);
    struct Entry {
        AssetFile file;
        enum { Untouched, InWork, Done } state = Untouched;
        std::unique_ptr<Object> asset;
    };
    Object* Make(Entry& entry);

    std::string name;
    std::vector<Entry> entries;
    std::vector<std::unique_ptr<Object>> nameless;
    std::map<std::string, pugi::xml_node, std::less<>> styles;
};

// "UIMail/UIMail, line 12", for the log.
std::string Where(const pugi::xml_node& node);

// The asset that the file describes, named. Throws std::runtime_error, which says what is wrong with it.
std::unique_ptr<Object> MakeAsset(AssetFile& file, BundleContent& bundle);

}  // namespace Engine

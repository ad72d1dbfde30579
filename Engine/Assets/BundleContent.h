#pragma once

#include <map>
#include <memory>
#include <pugixml.hpp>

#include "Engine/Assets/BundleFile.h"
#include "Engine/Core/Object.h"

// Creates assets from the files of bundles. Used only in this folder.
namespace Engine {

// A file from which an asset will be created. Can be constructed on any thread.
struct AssetFile {
    explicit AssetFile(BundleFile file);

    std::string name;  // of the asset: the file name without its suffix
    // ".png", or for an XML file the name of its root element, such as "scene".
    std::string kind;
    std::string content;
    std::unique_ptr<pugi::xml_document> xml;
    std::string error;    // why it can't be read
    bool isPart = false;  // belongs to another asset
};

using Fits = bool (*)(const Object&);

class BundleContent : public std::enable_shared_from_this<BundleContent> {
public:
    BundleContent(std::string name, std::vector<AssetFile> files);
    ~BundleContent();
    BundleContent(const BundleContent&) = delete;

    const std::string& Name() const { return name; }
    bool HoldsScenes() const;
    // Returns the loaded bundle that contains this scene, or null.
    static std::shared_ptr<BundleContent> FindByScene(std::string_view name);
    Object* Get(std::string_view name, Fits fits);
    // Creates assets until all exist or the time is up. Returns false if there are more.
    bool MakeAll(float seconds);
    float CreatedFraction() const;  // fraction of created assets, from 0 to 1
    std::vector<Object*> All() const;

    // Resolves a name in a file of this bundle: its own asset, otherwise one of any loaded bundle.
    Object* Find(std::string_view name, Fits fits);
    static Object* FindLoaded(std::string_view name, Fits fits);
    // Finds the style of a template in the same way. Returns an empty node if there is none.
    pugi::xml_node FindStyle(std::string_view name) const;
    // Returns a file that may belong to another asset, or null.
    AssetFile* Part(std::string_view fileName);
    // Takes ownership of an object that an asset needs, but that can't be found by name.
    template <class T>
    T& Own(std::unique_ptr<T> asset) {
        T& owned = *asset;
        unnamed.push_back(std::move(asset));
        return owned;
    }

private:
    friend std::string Where(const pugi::xml_node& node);
    struct Entry {
        AssetFile file;
        enum { Untouched, InProgress, Done } state = Untouched;
        std::unique_ptr<Object> asset;
    };
    Object* Make(Entry& entry);

    std::string name;
    std::vector<Entry> entries;
    std::vector<std::unique_ptr<Object>> unnamed;
    std::map<std::string, pugi::xml_node, std::less<>> styles;
};

// Returns a place such as "UIMail/UIMail, line 12", for log messages.
std::string Where(const pugi::xml_node& node);

// Creates the asset that the file describes. Throws std::runtime_error if the file is invalid.
std::unique_ptr<Object> MakeAsset(AssetFile& file, BundleContent& bundle);

}  // namespace Engine

#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/data/kinds.h"

namespace engine {

class Object;

// Authored content that isn't part of a scene: configuration tables, pictures, models, sounds.
// There is one instance of each, shared by all. What the game changes on it lasts for the run.
//
//     struct EnergySettings : engine::Asset {
//         int maximum = 5;
//         static void Describe(engine::Fields<EnergySettings>& fields) { fields("maximum", &EnergySettings::maximum).Range(1, 99); }
//     };
//     engine::AssetTypes::Add<EnergySettings>("EnergySettings");      // in the room's Register function
//
//     <EnergySettings maximum="5"/>                                   // data/resources/EnergySettings.xml
//     engine::Resources::Load<EnergySettings>("EnergySettings")
//
//     <EnergySettings template="EnergySettings" maximum="9"/>         // begins as that one; maps and records keep what isn't written
//
// A class with files in a folder of its own says so: `static constexpr const char* folder = "models";`.
// One that the game can't do without names its asset, so that the validation of all data misses it:
// `static constexpr const char* resource = "EnergySettings";`.
class Asset {
public:
    Asset() = default;
    Asset(const Asset&) = delete;
    Asset& operator=(const Asset&) = delete;
    virtual ~Asset() = default;

    // Its resource name: "Skins/Cat".
    const std::string& Name() const { return name; }

    // For messages, where something stands in its file. The path is an XPath: `At("configs/*[2]")`, the second entry of
    // `configs`, is "data/resources/Boosters/Speed.xml:5".
    std::string At(const std::string& path = {}) const;

    // Says what is wrong with the authored values, beyond what fields check by themselves. A message may begin with its place.
    virtual void Validate(std::vector<std::string>& /*problems*/) const {}

    // All fields are read. Links lead to their assets, which may still be on their way here.
    virtual void OnLoaded() {}

    // The scene has changed. What has been made from the asset, and can be made again, goes with the second scene that
    // doesn't use it: a menu between two rounds of a place costs nothing.
    virtual void LetGoOfUnused() {}

private:
    friend class Resources;
    std::string name;
    std::string file;  // below the data folder; empty for one that code has made
};

// The asset classes that authored data can name. Each room registers its own in its Register function.
struct AssetType {
    const Description* description = nullptr;
    std::unique_ptr<Asset> (*make)() = nullptr;
    void* (*whole)(Asset&) = nullptr;  // the asset as its own class, which the fields' offsets count from
    std::string folder;
    std::string resource;  // the asset that has to be there, or empty
};

class AssetTypes {
public:
    template<class T>
    static void Add(std::string name) {
        AssetType type{&DescriptionOf<T>(), []() -> std::unique_ptr<Asset> { return std::make_unique<T>(); },
                       [](Asset& asset) -> void* { return static_cast<T*>(&asset); }, FolderOf<T>(), {}};
        if constexpr (requires { T::resource; }) type.resource = T::resource;
        Add(std::move(name), std::move(type));
    }
    static const AssetType* Find(std::string_view name);
    static const std::map<std::string, AssetType, std::less<>>& All();

    template<class T>
    static const char* FolderOf() {
        if constexpr (requires { T::folder; }) return T::folder;
        else return "resources";
    }

private:
    static void Add(std::string name, AssetType type);
};

// Assets and templates by their fixed names: "GlobalData", "Skins/Cat". Main thread only.
class Resources {
public:
    // The same instance each time; it lives until the game ends. Null, and no error, if there is none of this name
    // or if it is of another class. Object loads a template, and a component class the one on a template's top object.
    template<class T>
    static T* Load(std::string_view name) {
        if constexpr (std::is_same_v<T, Object>) return LoadTemplate(name);
        else if constexpr (std::is_base_of_v<Asset, T>) return dynamic_cast<T*>(LoadAsset(AssetTypes::FolderOf<T>(), name));
        else return ComponentOf<T>(LoadTemplate(name));
    }

    // The one that the class names.
    template<class T>
    static T* Load() { return Load<T>(T::resource); }

    // An asset that code has made. From now on its name leads to it.
    template<class T>
    static T& Add(std::string_view name, std::unique_ptr<T> asset) {
        T& added = *asset;
        AddAsset(AssetTypes::FolderOf<T>(), name, std::move(asset));
        return added;
    }

    // For tools, which don't know the class.
    static Asset* LoadAsset(std::string_view folder, std::string_view name);

    static void LetGoOfUnused();
    static void Reset();

private:
    template<class T, class Template>
    static T* ComponentOf(Template* top) { return top ? top->template Get<T>() : nullptr; }

    static Object* LoadTemplate(std::string_view name);
    static void AddAsset(std::string_view folder, std::string_view name, std::unique_ptr<Asset> asset);
};

// Assets are shared, never copied. They live as long as the game.
template<class T>
    requires std::is_base_of_v<Asset, T>
class ValueKindFor<T*> final : public PlainKind<T*> {
public:
    std::string Expected() const override { return "the resource name of an asset of the right class"; }
    bool Read(const DataValue& from, void* value) const override {
        T* asset = nullptr;
        if (!from.Text().empty()) {
            asset = Resources::Load<std::remove_const_t<T>>(from.Text());
            if (!asset) return false;
        }
        *static_cast<T**>(value) = asset;
        return true;
    }
};

}

#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/data/data_value.h"

namespace engine {

class Component;
class Object;

// Makes objects from authored data in two passes: first all objects with their components, then the fields,
// so that every link finds its target. No component gets a call before the objects enter a scene.
//
//     <object name="Bench" position="1 0 2" angles="0 90 0" scale="1" tag="obj" layer="Default" active="false">
//         <BoxCollider size="1 2 1"/>
//         <object name="Seat"/>
//         <copy template="props/lamp" position="0 0 1">      <!-- what is written here comes on top of the template -->
//             <Light range="5"/>
//             <object name="Bulb" active="false"/>
//         </copy>
//     </object>
class ObjectReader final : private LinkSource {
public:
    // An <object> or a <copy>. Null, and a logged error, for anything else.
    Object* Build(std::shared_ptr<const DataFile> file, pugi::xml_node element);
    // The second pass, for all that was built.
    void ReadFields();

private:
    struct Pending {
        Component* component;
        const DataFile* file;
        pugi::xml_node element;
        bool isOverride;
    };
    struct Named {
        Object* first;
        bool isOnlyOne;
    };

    Object* BuildElement(const DataFile& file, pugi::xml_node element, Object* parent);
    Object* BuildCopy(const DataFile& file, pugi::xml_node element, Object* parent);
    void ReadObject(const DataFile& file, pugi::xml_node element, Object& object, bool isOverride);
    void ReadPart(const DataFile& file, pugi::xml_node element, Object& object, bool isOverride);
    const DataFile* TemplateFile(const std::string& name);

    Object* Find(std::string_view path) const override;
    Object* FindNearest(std::string_view name) const;

    std::vector<Object*> tops;
    std::vector<Pending> pending;
    std::unordered_map<std::string, std::shared_ptr<const DataFile>> templates;
    std::vector<std::shared_ptr<const DataFile>> files;
    std::vector<std::string> nesting;  // the templates that are being built, outermost first
    std::unordered_map<std::string_view, Named> names;
    Object* own = nullptr;  // whose fields are being read
};

}

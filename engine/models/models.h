#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/data/kinds.h"
#include "engine/models/mesh.h"

namespace engine {

struct Palette;

// The shapes of the toy world, made from the recipes in data/models.
class Models {
public:
    // Whoever keeps the mesh for longer than this scene holds on to it. For a missing model it is a parcel, and one error is
    // logged.
    static std::shared_ptr<const Mesh> Find(std::string_view name);
    // In the colours of the place where it stands.
    static std::shared_ptr<const Mesh> Find(std::string_view name, const Palette& palette);

    // Whether Find has nothing left to do. If it has, a worker begins with it.
    static bool GetReady(std::string_view name, const Palette& palette);

    static Vec3 SizeOf(std::string_view name);

    // The name of a plain box, which stands for a model that nobody has made yet.
    static std::string BoxOf(Vec3 size, const std::string& color);
};

// A model's name as a field of authored data: a wrong one is reported where it is written.
struct ModelName : std::string {
    using std::string::string;
    using std::string::operator=;
};

template<>
class ValueKindFor<ModelName> final : public PlainKind<ModelName> {
public:
    std::string Expected() const override { return "the name of a model"; }
    bool Read(const DataValue& from, void* value) const override;
};

}

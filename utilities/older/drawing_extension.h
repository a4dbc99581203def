#pragma once

#include <ranges>
#include <string_view>

#include "engine/drawing/animator.h"
#include "engine/drawing/model.h"
#include "engine/drawing/particles.h"
#include "engine/objects/object.h"
#include "utilities/older/shapes.h"

namespace utilities::older {

// Each takes any list of pointers or Refs.
struct RendererExtension {
    template<class Models>
    static void SetEnabled(const Models& models, bool value) {
        for (const auto& model : models) model->SetEnabled(value);
    }
    template<class Models>
    static void SetMaterial(const Models& models, engine::Material* material) {
        for (const auto& model : models) model->material = material;
    }
};

struct ParticleSystemExtension {
    using Particles = engine::Particles;

    // A copy, `position` away from where the original lies.
    static Particles& PlayInstance(const Particles& original, engine::Vec3 position, engine::Object* parent = nullptr) {
        Particles& copy = engine::Instantiate(original, parent);
        copy.transform.SetPositionAndRotation(original.transform.Position() + position, original.transform.Rotation());
        copy.Play();
        return copy;
    }
    template<class Systems>
    static void Play(const Systems& systems, bool withChildren = true) {
        for (const auto& system : systems) system->Play(withChildren);
    }
    template<class Systems>
    static void Stop(const Systems& systems, bool withChildren = true) {
        for (const auto& system : systems) system->Stop(withChildren);
    }
    template<class Systems>
    static void Clear(const Systems& systems, bool withChildren = true) {
        for (const auto& system : systems) system->Clear(withChildren);
    }
    static void PlayWhenStop(Particles& particles, bool withChildren = false) {
        if (!particles.IsPlaying()) particles.Play(withChildren);
    }
    static void StopWhenActive(Particles& particles, bool withChildren = false) {
        if (particles.IsPlaying()) particles.Stop(withChildren);
    }
};

struct MeshExtension {
    // The box around a mesh and its origin.
    static MeshCorners CalculateMeshCorners(const engine::Mesh& mesh, MeshCorners compare = {}) {
        for (const engine::Vertex& vertex : mesh.vertices) {
            compare.min = glm::min(compare.min, vertex.position);
            compare.max = glm::max(compare.max, vertex.position);
        }
        return compare;
    }
    static engine::Vec3 CalculateMeshCenter(const engine::Mesh* mesh) {
        return mesh ? CalculateMeshCorners(*mesh).Center() : engine::Vec3(0);
    }
    // Of all together.
    template<std::ranges::range Models>
    static engine::Vec3 CalculateMeshCenter(const Models& models) {
        MeshCorners corners;
        for (const auto& model : models) corners = CalculateMeshCorners(model->GetMesh(), corners);
        return corners.Center();
    }
};

struct AnimatorExtension {
    static bool IsHaveParameter(const engine::Animator& animator, std::string_view name) { return animator.HasParameter(name); }
};

}

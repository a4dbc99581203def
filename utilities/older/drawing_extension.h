/*
 * Offers chainable operations on lists of models and particle systems, and measures the space that
 * meshes take up. The list setters visit the elements in order and hand the list on. Measuring
 * runs in one direction: a list of models becomes a lazy view of mesh pointers, the view is folded
 * into a single box of corners, and the box gives the centre. Nothing is stored here; all changes
 * land in the objects passed in.
 */
#pragma once

#include <memory>
#include <ranges>
#include <string_view>

#include "engine/drawing/animator.h"
#include "engine/drawing/model.h"
#include "engine/drawing/particles.h"
#include "engine/objects/object.h"
#include "utilities/older/object_extension.h"
#include "utilities/older/shapes.h"

namespace utilities::older {

// Each takes any list of pointers or Refs, and gives it back for the next call.
struct RendererExtension {
    // A named list is deduced as a reference and comes back as that same list, while a temporary
    // is moved into the result. A chained call therefore never refers to a list that is gone. The
    // elements themselves must not be null, since each is dereferenced.
    template<class Models>
    static Models SetEnabled(Models&& models, bool value) {
        for (const auto& model : models) model->SetEnabled(value);
        return std::forward<Models>(models);
    }
    template<class Models>
    static Models SetMaterial(Models&& models, engine::Material* material) {
        for (const auto& model : models) model->material = material;
        return std::forward<Models>(models);
    }
};

struct ParticleSystemExtension {
    using Particles = engine::Particles;

    // A copy, `position` away from where the original lies.
    static Particles& PlayInstance(const Particles& original, engine::Vec3 position, engine::Object* parent = nullptr) {
        // `position` is added to the original's place: with the original at (1, 0, 0) and
        // `position` (0, 2, 0), the copy goes to (1, 2, 0). It is placed before Play, so that it
        // doesn't start where Instantiate left it.
        Particles& copy = engine::Instantiate(original, parent);
        copy.transform.SetPositionAndRotation(original.transform.Position() + position, original.transform.Rotation());
        copy.Play();
        return copy;
    }
    static Particles& ScaleTo(Particles& particles, engine::Vec3 localScale) {
        TransformExtension::ScaleTo(particles.transform, localScale);
        return particles;
    }
    static Particles& DestroyAfter(Particles& particles, float seconds) {
        SceneObjectExtension::DestroyAfter(particles.object, seconds);
        return particles;
    }
    template<class Systems>
    static Systems Play(Systems&& systems, bool withChildren = true) {
        for (const auto& system : systems) system->Play(withChildren);
        return std::forward<Systems>(systems);
    }
    template<class Systems>
    static Systems Stop(Systems&& systems, bool withChildren = true) {
        for (const auto& system : systems) system->Stop(withChildren);
        return std::forward<Systems>(systems);
    }
    template<class Systems>
    static Systems Clear(Systems&& systems, bool withChildren = true) {
        for (const auto& system : systems) system->Clear(withChildren);
        return std::forward<Systems>(systems);
    }
    static void PlayWhenStop(Particles& particles, bool withChildren = false) {
        // A system that is already playing gets no second Play, so this may be called repeatedly.
        // Unlike the list version, it leaves the children out by default.
        if (!particles.IsPlaying()) particles.Play(withChildren);
    }
    static void StopWhenActive(Particles& particles, bool withChildren = false) {
        if (particles.IsPlaying()) particles.Stop(withChildren);
    }
};

struct MeshExtension {
    // The box around a mesh and its origin.
    static MeshCorners CalculateMeshCorners(const engine::Mesh& mesh, MeshCorners compare = {}) {
        // `compare` is only ever widened, which lets a caller pass in the box of earlier meshes.
        // From a box with both corners at 0, a vertex at (2, -1, 3) gives min (0, -1, 0) and max
        // (2, 0, 3). A mesh without vertices returns `compare` unchanged.
        for (const engine::Vertex& vertex : mesh.vertices) {
            compare.min = glm::min(compare.min, vertex.position);
            compare.max = glm::max(compare.max, vertex.position);
        }
        return compare;
    }
    // Around all of them.
    template<std::ranges::range Meshes>
    static MeshCorners CalculateMeshCorners(const Meshes& meshes) {
        MeshCorners corners;
        for (const engine::Mesh* mesh : meshes) {
            // The box so far goes in as the start for the next mesh. Null entries are skipped and
            // leave it as it was.
            if (mesh) corners = CalculateMeshCorners(*mesh, corners);
        }
        return corners;
    }
    static engine::Vec3 CalculateMeshCenter(const engine::Mesh* mesh) {
        return mesh ? CalculateMeshCorners(*mesh).Center() : engine::Vec3(0);
    }
    template<std::ranges::range Meshes>
    static engine::Vec3 CalculateMeshCenter(const Meshes& meshes) {
        return CalculateMeshCorners(meshes).Center();
    }
};

struct MeshFilterExtension {
    // One after another, as a loop asks for them.
    template<std::ranges::range Models>
    static auto SharedMeshes(Models&& models) {
        // The view works out each pointer when it is reached. It only refers to a named list,
        // which must outlive it, but takes over a temporary one.
        return std::forward<Models>(models) | std::views::transform([](const auto& model) { return &model->GetMesh(); });
    }
    // The same, but each model gets a copy that is its own, to be changed before it is next drawn.
    template<std::ranges::range Models>
    static auto Meshes(Models&& models) {
        return std::forward<Models>(models) | std::views::transform([](const auto& model) {
            // The copy is made whenever an element is read, so going through the view twice gives
            // every model a second new mesh and the first pointers no longer belong to what it
            // shows. Walk it once and keep the pointers if they are needed again.
            const auto own = std::make_shared<engine::Mesh>(model->GetMesh());
            model->SetMesh(own);
            // `own` ends here, so the bare pointer relies on the mesh that was handed to the
            // model.
            return own.get();
        });
    }
    // Has them made before anybody looks. The readable form goes by itself when no model shows it any more.
    template<std::ranges::range Models>
    static Models UploadMeshData(Models&& models) {
        for (const auto& model : models) model->GetReady();
        return std::forward<Models>(models);
    }
    static engine::Vec3 CalculateMeshCenter(engine::Model& model) { return MeshExtension::CalculateMeshCenter(&model.GetMesh()); }
    template<std::ranges::range Models>
    static engine::Vec3 CalculateMeshCenter(const Models& models) {
        return MeshExtension::CalculateMeshCenter(SharedMeshes(models));
    }
};

struct AnimatorExtension {
    static bool IsHaveParameter(const engine::Animator& animator, std::string_view name) { return animator.HasParameter(name); }
};

}

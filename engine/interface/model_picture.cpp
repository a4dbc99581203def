#include "engine/interface/model_picture.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/drawing/camera.h"
#include "engine/drawing/frame_costs.h"
#include "engine/drawing/model.h"
#include "engine/drawing/pit.h"
#include "engine/maths/corners.h"
#include "engine/models/palette.h"
#include "engine/objects/layers.h"
#include "engine/physics/opening.h"
#include "engine/time/slices.h"

namespace engine {

namespace {

constexpr Vec3 stage(0, 120, 0);  // above everything; farther away, small things would lose their shape to rounding
constexpr Vec3 livingStage(0, 120, -300);
constexpr Vec3 holeStage(3000, 0, 3000);  // openings are on the ground, so it lies where no ground is
constexpr float shownRadius = 10;  // a hen becomes as large as a tractor: the light's shadows are made for that
constexpr float fieldOfView = 16;  // like a look through a long lens

// Those that have been asked for: what is in view, and what may come into it next.
std::vector<Ref<ModelPicture>> wanted, foreseen;
bool isAnyNew = false;  // taken, and not painted yet when somebody last asked for all

// In the world, of all models below `top`, and of its opening.
std::pair<Vec3, Vec3> BoundsOf(const Object& top) {
    Vec3 lowest(std::numeric_limits<float>::max()), highest(std::numeric_limits<float>::lowest());
    if (const Opening* const opening = top.Get<Opening>()) {
        constexpr float withRim = 1.15f;
        const Vec3 extent = Vec3(1, 0, 1) * opening->Radius() * withRim;
        lowest = top.transform.Position() - extent;
        highest = top.transform.Position() + extent;
    }
    for (Model* each : top.GetAllBelow<Model>()) {
        const Mesh& mesh = each->GetMesh();
        for (const Vec3& corner : CornersBetween(mesh.lowest, mesh.highest)) {
            const Vec3 point = each->transform.ToWorld(corner);
            lowest = glm::min(lowest, point);
            highest = glm::max(highest, point);
        }
    }
    return {lowest, highest};
}

}

std::vector<std::weak_ptr<ModelPicture::Shot>> ModelPicture::shots;

ModelPicture::Shot::~Shot() { Destroy(camera.Get()); }

void ModelPicture::Describe(Fields<ModelPicture>& fields) {
    fields.Include<Graphic>();
    fields("model", &ModelPicture::model);
    fields("subject", &ModelPicture::subject);
    fields("angles", &ModelPicture::angles);
    fields("turn", &ModelPicture::turn);
    fields("zoom", &ModelPicture::zoom).Range(0.1, 10);
    fields("isWhole", &ModelPicture::isWhole);
    fields("lives", &ModelPicture::lives);
}

void ModelPicture::SetModel(std::string name) {
    if (model == name) return;
    model = std::move(name);
    subject = nullptr;
    Changed();
}

void ModelPicture::SetSubject(const Object* value) {
    if (subject == value) return;
    subject = const_cast<Object*>(value);
    Changed();
}

void ModelPicture::SetAngles(Vec3 value) {
    angles = value;
    Changed();
}

void ModelPicture::SetTurn(float value) {
    if (turn == value) return;
    turn = value;
    Changed();
}

void ModelPicture::Changed() {
    drawnSize = 0;
    if (HasThing()) {
        ShareLargerShot();  // at once: who has it may be about to go
    } else {
        Destroy(living.Get());
        shot = nullptr;
    }
    Repaint();
}

void ModelPicture::OnEnabled() {
    Graphic::OnEnabled();
    ShowLife(true);
}

void ModelPicture::OnDisabled() {
    Graphic::OnDisabled();
    ShowLife(false);
}

void ModelPicture::ShowLife(bool isShown) {
    if (!living) return;
    living->SetActive(isShown);
    shot->camera->SetActive(isShown);
}

void ModelPicture::OnDestroyed() {
    Destroy(living.Get());
    shot = nullptr;
}

Object& ModelPicture::PutOnStage(Vec3 place) const {
    Object& shown = subject ? Instantiate(*subject) : Object::Create("subject");
    if (!subject && !model.empty()) shown.Add<Model>().SetModel(model);
    // What a hole looks like comes without the hole.
    const PitLook* const look = shown.Get<PitLook>();
    if (look && !shown.Get<Opening>()) {
        static_cast<PitLook&>(shown.Add<Pit>()) = *look;
        shown.Add<Opening>();
    }
    shown.transform.SetPosition(look ? holeStage + Vec3(place.x, 0, place.z) : place);
    shown.transform.SetAngles({0, turn, 0});
    const int layer = Layers::Find("Interface");
    shown.ForEachBelow([&](Object& each) {
        each.layer = layer;
        if (auto* const thing = each.Get<Model>(); thing && !lives) thing->peck = 0;  // no face is in the grass for ever
    });
    return shown;
}

void ModelPicture::Take(int size) {
    ShareLargerShot();
    if (drawnSize >= size) return;
    if (living && drawnSize > 0) return shot->camera->Get<Camera>()->DrawIntoTexture(drawnSize = size, size);
    if (shot.use_count() > 1) shot = nullptr;  // the others go on with it
    Draw(size);
}

void ModelPicture::Draw(int size) {
    FrameCosts::Enter(FrameStage::Lists);  // the one before it has gone through the world's stages
    drawnSize = size;
    Destroy(living.Get());
    const Vec3 place = lives ? livingStage : stage;
    Object& shown = PutOnStage(place);
    const auto [lowest, highest] = BoundsOf(shown);
    if (lowest.x <= highest.x) {
        const float growth = shownRadius / std::max(glm::length(highest - lowest) / 2, 0.001f);
        shown.transform.SetLocalScale(shown.transform.LocalScale() * growth);
        const Vec3 stands = shown.transform.Position();
        constexpr float intoHoles = 52;  // flatter, there would be nothing to see
        const Vec3 look(shown.Get<Opening>() ? std::max(angles.x, intoHoles) : angles.x, angles.y, angles.z);
        TakePictureOf(stands + ((lowest + highest) * 0.5f - stands) * growth, (highest.y - lowest.y) * growth, look, size);
    } else {
        shot = nullptr;  // with the picture of what was there before
    }
    if (!lives || !shot) return Destroy(&shown);
    living = &shown;
    living->KeepAcrossLoads();  // as the camera
    shot->camera->SetActive(true);
}

void ModelPicture::TakePictureOf(Vec3 middle, float height, Vec3 look, int size) {
    if (!shot) {
        shot = std::make_shared<Shot>();
        shot->camera = &Object::Create("picture of " + object.name);
        shot->camera->KeepAcrossLoads();  // it ends with this, which may outlive the scene
        std::erase_if(shots, [](const auto& each) { return each.expired(); });
        if (!lives) shots.push_back(shot);
    }
    shot->look = ThisLook();
    shot->size = size;
    shot->camera->SetActive(true);
    Camera& eye = shot->camera->GetOrAdd<Camera>();
    constexpr float room = 0.94f;  // around it
    const float seenHeight = std::max(height * std::cos(glm::radians(look.x)), 0.001f);
    const float shownZoom = isWhole ? std::min(zoom, shownRadius * 2 * room / seenHeight) : zoom;
    const float distance = shownRadius / std::sin(glm::radians(fieldOfView / 2)) / shownZoom;
    eye.fieldOfView = fieldOfView;
    eye.nearest = std::max(distance - shownRadius * 2, 0.1f);
    eye.farthest = distance + shownRadius * 2;
    eye.layers = Layers::Mask({"Interface"});
    eye.hasSky = false;
    eye.transform.SetAngles(look);
    eye.transform.SetPosition(middle - eye.transform.Forward() * distance);
    eye.DrawIntoTexture(size, size);
    eye.DrawNow();
    shot->camera->SetActive(false);
}

// In steps, so that a card that pops up isn't drawn anew on its way. They are small for what is drawn in every frame.
int ModelPicture::SizeFor(float pixels) const {
    constexpr float step = 64;
    if (lives) return static_cast<int>(std::min(std::ceil(pixels / step) * step, 1024.0f));
    return pixels > 512 ? 1024 : pixels > 256 ? 512 : pixels > 128 ? 256 : 128;
}

const gl::Texture* ModelPicture::Taken() const { return shot ? shot->camera->Get<Camera>()->Texture() : nullptr; }

void ModelPicture::ShareLargerShot() {
    if (lives) return;
    const Look look = ThisLook();
    for (const std::weak_ptr<Shot>& each : shots) {
        const std::shared_ptr<Shot> other = each.lock();
        if (!other || other->size <= drawnSize || other->look != look) continue;
        shot = other;
        drawnSize = other->size;
    }
}

void ModelPicture::AskFor(float pixelsPerUnit, std::vector<Ref<ModelPicture>>& asked) {
    const Vec2 extent = Rect().Inside().Size();
    const int size = SizeFor(std::min(extent.x, extent.y) * pixelsPerUnit);
    if (size > drawnSize && HasThing()) ShareLargerShot();
    if (size <= drawnSize || !HasThing()) return;
    if (std::find(asked.begin(), asked.end(), this) == asked.end()) asked.push_back(this);
    wantedSize = size;
}

void ModelPicture::GetReady(const Painter& painter) {
    if (!lives) AskFor(painter.PixelsPerUnit(), foreseen);
}

void ModelPicture::Paint(Painter& painter) {
    AskFor(painter.PixelsPerUnit(), wanted);
    const gl::Texture* const picture = Taken();
    if (!picture) return;
    const Area area = Rect().Inside();
    const Vec2 half(std::min(area.Size().x, area.Size().y) / 2);
    painter.Picture({area.Center() - half, area.Center() + half}, *picture, {0, 0, 1, 1}, {.top = Tint(), .bottom = Tint()}, std::exchange(isNew, false));
}

void ModelPicture::TakeAgain() {
    if (drawnSize > 0 && !living) Draw(drawnSize);
}

bool ModelPicture::GetShapesReady() const {
    return subject ? Model::GetReadyBelow(*subject) : Models::GetReady(model, Palette::For(model));
}

bool ModelPicture::TakeOne(std::vector<Ref<ModelPicture>>& asked, bool waitsForShapes) {
    for (auto next = asked.begin(); next != asked.end(); ++next) {
        ModelPicture* const picture = next->Get();
        const bool isShown = picture && picture->object.IsActive();
        if (isShown && waitsForShapes && !picture->GetShapesReady()) continue;
        asked.erase(next);
        if (!isShown || picture->drawnSize >= picture->wantedSize) return true;  // it may have been asked for as foreseen, too
        picture->Take(picture->wantedSize);
        picture->isNew = isAnyNew = true;
        picture->Repaint();
        return true;
    }
    return false;
}

void ModelPicture::TakeNext() {
    constexpr int atOnce = 2;  // each costs as much as a few hundred things in a round
    Slices slices;             // or even more, where its shapes are new to the graphics card
    for (int i = 0; i < atOnce && !slices.IsFrameFull() && (TakeOne(wanted, true) || TakeOne(foreseen, true)); ++i) {}
}

bool ModelPicture::TakeAll() {
    while (TakeOne(wanted, false)) {}
    return std::exchange(isAnyNew, false);
}

}

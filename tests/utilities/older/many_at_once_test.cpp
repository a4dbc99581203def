/*
 * Checks helpers that apply one change to a whole list of parts, and effects that run over time.
 * Objects are placed in a test world, from markup or by code, changed through the helper and then
 * read back one by one. Many list helpers return their list, so calls are nested to test that too.
 * For tweens, routines and the mixer the world is advanced by frames or seconds before the results
 * are read.
 */
#include <set>

#include "engine/flow/wait.h"
#include "engine/scenes/scenes.h"
#include "tests/support/authored.h"
#include "tests/support/data_folder.h"
#include "tests/support/world.h"
#include "utilities/extensions/routine_extension.h"
#include "utilities/older/color_renderer_animation.h"
#include "utilities/older/drawing_extension.h"
#include "utilities/older/interface_extension.h"
#include "utilities/older/random_utility.h"
#include "utilities/older/register_older.h"
#include "utilities/older/sound_extension.h"
#include "utilities/older/tweening_extension.h"
#include "utilities/older/ui_button_effects.h"
#include "utilities/older/ui_window_effects.h"

using namespace engine;
using namespace utilities::older;

TEST_CASE("A list of parts changes as one") {
    TestWorld world;
    // The two objects differ on purpose of the checks below: only the first has an image and a
    // rectangle with a given size.
    Object& screen = PlaceAuthored(R"(<object name="screen"> <Canvas/>
        <object name="one"> <Rectangle size="10 20"/> <Text/> <Image/> <Button/> <CanvasGroup/> </object>
        <object name="two"> <Rectangle/> <Text/> <Button/> <CanvasGroup/> </object> </object>)");
    TextLabelExtension::SetText(screen.GetAllBelow<Text>(), "new");
    const Sprite picture;
    for (const Image* image : ImageExtension::SetSprite(screen.GetAllBelow<Image>(), &picture)) CHECK(image->GetSprite() == &picture);
    // Locals are destroyed in reverse order, so the world outlives the picture; no image should
    // still point to it then.
    ImageExtension::SetSprite(screen.GetAllBelow<Image>(), nullptr);
    for (const Button* button : ButtonExtension::InteractableFalse(screen.GetAllBelow<Button>())) CHECK_FALSE(button->IsInteractable());
    CanvasGroupExtension::SetAlpha(screen.GetAllBelow<CanvasGroup>(), 0.5f);
    ButtonExtension::InteractableTrue(screen.GetAllBelow<Button>());
    CHECK(screen.Child(1).Get<Button>()->IsInteractable());
    for (const Object* part : screen.Children()) {
        CHECK(part->Get<Text>()->Content() == "new");
        CHECK(part->Get<CanvasGroup>()->Alpha() == 0.5f);
    }
    // The second number of the size is the height. Without a rectangle the answer is 1, not 0.
    CHECK(RectTransformExtension::CalculateHeight(screen.Child(0).Get<Rectangle>()) == 20);
    CHECK(RectTransformExtension::CalculateHeight(nullptr) == 1);

    // The style is registered under its name first, because the term is set with that name alone.
    // For a term without a translation the term itself is shown.
    const TextStyle& title = Resources::Add("title", std::make_unique<TextStyle>());
    LocalizeExtension::SetTerm(screen.GetAllBelow<Text>(), "UI/Nothing", "title");
    CHECK(screen.Child(1).Get<Text>()->GetStyle() == &title);
    CHECK(screen.Child(1).Get<Text>()->Content() == "UI/Nothing");
}

TEST_CASE("The middle of meshes lies between their corners and their origin") {
    TestWorld world;
    // Makes a mesh of two vertices, one fixed at x = 2 and one at the given corner.
    const auto meshTo = [](Vec3 corner) {
        const auto mesh = std::make_shared<Mesh>();
        mesh->vertices = {{Vec3(2, 0, 0), up, 0}, {corner, up, 0}};
        return mesh;
    };
    const std::shared_ptr<Mesh> mesh = meshTo({5, 1, 0});
    // The origin counts as part of the bounds: x runs from 0 to 5, so the middle is 2.5. The
    // vertices alone, from 2 to 5, would give 3.5.
    CHECK(MeshExtension::CalculateMeshCenter(mesh.get()) == Vec3(2.5, 0.5, 0));

    std::vector<Model*> models;
    for (const Vec3 corner : {Vec3(5, 1, 0), Vec3(3, 0, -4)}) {
        models.push_back(&Object::Create("model").Add<Model>());
        models.back()->SetMesh(meshTo(corner));
    }
    // Together with the origin the corners span x 0 to 5, y 0 to 1 and z -4 to 0.
    CHECK(MeshFilterExtension::CalculateMeshCenter(models) == Vec3(2.5, 0.5, -2));
    // A null mesh in the list is skipped.
    CHECK(MeshExtension::CalculateMeshCenter(std::vector<const Mesh*>{nullptr, mesh.get()}) == Vec3(2.5, 0.5, 0));

    // Both models share one mesh from here on. Asking for the meshes of the first gives it a copy
    // of its own, so moving a vertex there must not show in the second.
    models[0]->SetMesh(mesh);
    models[1]->SetMesh(mesh);
    for (Mesh* own : MeshFilterExtension::Meshes(std::vector{models[0]})) own->vertices[1].position = {9, 9, 9};
    CHECK(models[0]->GetMesh().vertices[1].position == Vec3(9, 9, 9));
    CHECK(models[1]->GetMesh().vertices[1].position == Vec3(5, 1, 0));
    Material gold;
    RendererExtension::SetMaterial(MeshFilterExtension::UploadMeshData(models), &gold);
    CHECK(models[1]->material == &gold);
    // Also takes gold away from the models again, since it is destroyed before the world that
    // holds them.
    RendererExtension::SetEnabled(RendererExtension::SetMaterial(models, nullptr), false);
    CHECK_FALSE(models[1]->IsEnabled());
}

TEST_CASE("A copy of particles flies beside the original") {
    TestWorld world;
    Object& fountain = Object::Create("fountain");
    fountain.transform.SetPosition({1, 2, 3});
    // The offset is added to the place of the original, 1 + 1 = 2 in x, and the copy plays at
    // once.
    Particles& copy = ParticleSystemExtension::PlayInstance(fountain.Add<Particles>(), {1, 0, 0});
    CHECK(copy.transform.Position() == Vec3(2, 2, 3));
    CHECK(copy.IsPlaying());
    ParticleSystemExtension::StopWhenActive(copy);
    CHECK_FALSE(copy.IsPlaying());
    const std::vector all{&copy};
    ParticleSystemExtension::Play(all);
    CHECK(copy.IsPlaying());
    // Works only if stopping returns the list, which is then cleared.
    ParticleSystemExtension::Clear(ParticleSystemExtension::Stop(all));
    CHECK_FALSE(copy.IsPlaying());
}

TEST_CASE("The mixer goes part of the way to volumes that data names") {
    // Declared before the world and so destroyed after it: the folder stays in place for as long
    // as the world lives.
    const DataFolder folder("tests/utilities/older/data");
    TestWorld world;
    RegisterOlder();
    AudioMixerExtension::TransitionToSnapshots("Quiet", 0.5f, 0.1f);
    world.Seconds(0.2);
    CHECK(Mixer::Volume("MusicVolume") == doctest::Approx(-10));
    CHECK(Mixer::Volume("SoundVolume") == doctest::Approx(-3));
    // An entry of whatever level fails the case, so loading and transition must pass without a
    // warning.
    CHECK(world.log.empty());
}

TEST_CASE("Windows fade in a quarter of a second, buttons dip and come back, whole numbers stay whole") {
    TestWorld world;
    Object& object = Object::Create("window");
    CanvasGroup& group = object.Add<CanvasGroup>();
    // The fade starts from the present alpha, not from 0.
    group.SetAlpha(0.4f);
    UIWindowEffects::DoEffectWindowShow(group);
    UIButtonEffects::DoEffectClick(object.transform);
    AudioSource& source = object.Add<AudioSource>();
    source.volume = 0;
    bool wasBetween = false;
    // Looks at the volume at each update, because values between 0 and 1 would be gone by the end.
    // The last argument asks for whole numbers, so the volume must jump.
    TweeningExtension::DOVolume(source, 1, 0.3f, true).OnUpdate([&] { wasBetween |= source.volume != 0 && source.volume != 1; });
    world.Frames(9);
    // At 60 frames a second, 9 frames are 0.15 of the 0.25 seconds, or 0.6 of the way: 0.4 + 0.6 *
    // 0.6 = 0.76.
    CHECK(group.Alpha() == doctest::Approx(0.76));
    CHECK(object.transform.LocalScale().x == doctest::Approx(0.9));
    // 19 frames are about 0.317 seconds, just beyond the 0.3 of the volume.
    world.Frames(10);
    CHECK(group.Alpha() == 1);
    CHECK(object.transform.LocalScale().x == doctest::Approx(1));
    CHECK(source.volume == 1);
    CHECK_FALSE(wasBetween);
}

TEST_CASE("Tweens end with what they belong to, or when they are told to") {
    TestWorld world;
    float level = 0;
    // The getter and setter name no object, so the tween hangs on one made for it, TweenTarget. It
    // starts before the light is placed, which makes that object the first at the top level below.
    TweeningUtility::ChangeFloat([&] { return level; }, [&](float value) { level = value; }, 10, 1);
    // Comes before the markup, which names one of the older components.
    RegisterOlder();
    auto& color = *PlaceAuthored(R"(<object name="light"> <Model/> <ColorRendererAnimation thisRenderer="."/> </object>)")
                       .Get<ColorRendererAnimation>();
    color.Init();
    TweeningExtension::DOColor(color, Color(0), 1);
    world.Seconds(0.5);
    // Loose limits: they show that both values move without fixing the curve.
    CHECK(level > 1);
    CHECK(color.GetColor().r < 0.9f);
    const float before = level;
    const Color shown = color.GetColor();
    Object* const owner = Scenes::TopLevelObjects().front();
    CHECK(owner->name == "TweenTarget");
    Destroy(owner);
    TweeningExtension::DoKill(std::vector{&color});
    // Ends at 0.8 of 1 second, so both tweens would still be moving had they not been stopped.
    world.Seconds(0.3);
    CHECK(level == before);
    CHECK(color.GetColor() == shown);
}

TEST_CASE("Of a routine only one runs, and what is missing is loaded") {
    using utilities::extensions::ResourcesExtension;
    using utilities::extensions::RoutineExtension;
    TestWorld world;
    struct Clock : Component {
        Routine Count() {
            // Counts after each wait, not before it, so 0.55 seconds give 5 ticks.
            for (;; ++ticks) co_await Seconds(0.1f);
        }
        int ticks = 0;
    };
    Clock& clock = Object::Create("clock").Add<Clock>();
    RoutineHandle counting;
    // The three routines would count on the same clock; if the earlier ones went on, there would
    // be 15 ticks instead of 5.
    for (int i = 0; i < 3; ++i) RoutineExtension::RestartRoutine(clock, counting, clock.Count());
    world.Seconds(0.55);
    CHECK(clock.ticks == 5);
    RoutineExtension::StopRoutineResult(counting);
    world.Seconds(0.5);
    CHECK(clock.ticks == 5);

    const auto load = [&] { return &clock; };
    // An empty reference is filled by the loader; the one that is set below keeps its own object.
    CHECK(ResourcesExtension::LoadWhenNull(Ref<Clock>(), load) == &clock);
    Clock& other = Object::Create("other").Add<Clock>();
    CHECK(ResourcesExtension::LoadWhenNull(Ref(&other), load) == &other);
}

TEST_CASE("Chance around a whole number leaves out the upper end") {
    TestWorld world;
    std::set<int> drawn;
    for (int i = 0; i < 200; ++i) drawn.insert(RandomUtility::Offset(10, 2));
    // 12 must be missing while 8 is there. In 200 draws the chance that one of the four values
    // never comes is negligible.
    CHECK(drawn == std::set{8, 9, 10, 11});
    // With nothing to choose from the result is the default value.
    CHECK(RandomUtility::Any<int>() == 0);
    CHECK(RandomUtility::Any(std::vector{7}) == 7);
}

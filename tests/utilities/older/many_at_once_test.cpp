#include <set>

#include "tests/support/authored.h"
#include "tests/support/data_folder.h"
#include "tests/support/world.h"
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
    Object& screen = PlaceAuthored(R"(<object name="screen"> <Canvas/>
        <object name="one"> <Rectangle size="10 20"/> <Text/> <Button/> <CanvasGroup/> </object>
        <object name="two"> <Rectangle/> <Text/> <Button/> <CanvasGroup/> </object> </object>)");
    TextLabelExtension::SetText(screen.GetAllBelow<Text>(), "new");
    for (const Button* button : ButtonExtension::InteractableFalse(screen.GetAllBelow<Button>())) CHECK_FALSE(button->IsInteractable());
    CanvasGroupExtension::SetAlpha(screen.GetAllBelow<CanvasGroup>(), 0.5f);
    for (const Object* part : screen.Children()) {
        CHECK(part->Get<Text>()->Content() == "new");
        CHECK(part->Get<CanvasGroup>()->Alpha() == 0.5f);
    }
    CHECK(RectTransformExtension::CalculateHeight(screen.Child(0).Get<Rectangle>()) == 20);
    CHECK(RectTransformExtension::CalculateHeight(nullptr) == 1);
}

TEST_CASE("The middle of meshes lies between their corners and their origin") {
    TestWorld world;
    const auto meshTo = [](Vec3 corner) {
        const auto mesh = std::make_shared<Mesh>();
        mesh->vertices = {{Vec3(2, 0, 0), up, 0}, {corner, up, 0}};
        return mesh;
    };
    const std::shared_ptr<Mesh> mesh = meshTo({5, 1, 0});
    CHECK(MeshExtension::CalculateMeshCenter(mesh.get()) == Vec3(2.5, 0.5, 0));

    std::vector<Model*> models;
    for (const Vec3 corner : {Vec3(5, 1, 0), Vec3(3, 0, -4)}) {
        models.push_back(&Object::Create("model").Add<Model>());
        models.back()->SetMesh(meshTo(corner));
    }
    CHECK(MeshFilterExtension::CalculateMeshCenter(models) == Vec3(2.5, 0.5, -2));
    CHECK(MeshExtension::CalculateMeshCenter(std::vector<const Mesh*>{nullptr, mesh.get()}) == Vec3(2.5, 0.5, 0));
}

TEST_CASE("A copy of particles flies beside the original") {
    TestWorld world;
    Object& fountain = Object::Create("fountain");
    fountain.transform.SetPosition({1, 2, 3});
    const Particles& copy = ParticleSystemExtension::PlayInstance(fountain.Add<Particles>(), {1, 0, 0});
    CHECK(copy.transform.Position() == Vec3(2, 2, 3));
    CHECK(copy.IsPlaying());
}

TEST_CASE("The mixer goes part of the way to volumes that data names") {
    const DataFolder folder("tests/utilities/older/data");
    TestWorld world;
    RegisterOlder();
    AudioMixerExtension::TransitionToSnapshots("Quiet", 0.5f, 0.1f);
    world.Seconds(0.2);
    CHECK(Mixer::Volume("MusicVolume") == doctest::Approx(-10));
    CHECK(Mixer::Volume("SoundVolume") == doctest::Approx(-3));
    CHECK(world.log.empty());
}

TEST_CASE("Windows fade in a quarter of a second, buttons dip and come back, whole numbers stay whole") {
    TestWorld world;
    Object& object = Object::Create("window");
    CanvasGroup& group = object.Add<CanvasGroup>();
    group.SetAlpha(0.4f);
    UIWindowEffects::DoEffectWindowShow(group);
    UIButtonEffects::DoEffectClick(object.transform);
    AudioSource& source = object.Add<AudioSource>();
    source.volume = 0;
    bool wasBetween = false;
    TweeningExtension::DOVolume(source, 1, 0.3f, true).OnUpdate([&] { wasBetween |= source.volume != 0 && source.volume != 1; });
    world.Frames(9);
    CHECK(group.Alpha() == doctest::Approx(0.76));
    CHECK(object.transform.LocalScale().x == doctest::Approx(0.9));
    world.Frames(10);
    CHECK(group.Alpha() == 1);
    CHECK(object.transform.LocalScale().x == doctest::Approx(1));
    CHECK(source.volume == 1);
    CHECK_FALSE(wasBetween);
}

TEST_CASE("Chance around a whole number leaves out the upper end") {
    TestWorld world;
    std::set<int> drawn;
    for (int i = 0; i < 200; ++i) drawn.insert(RandomUtility::Offset(10, 2));
    CHECK(drawn == std::set{8, 9, 10, 11});
}

/*
 * Checks helpers for places in space: turning points, the tree of objects, ways over walkable
 * ground, and collisions. The pure calculations compare points directly. The others build a small
 * scene in a test world, call a helper and read back parents, order and positions. Within a case
 * the steps build on each other, since the same objects are moved, switched off and destroyed one
 * after another.
 */
#include "engine/drawing/model.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/physics/collider.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"
#include "utilities/maths/vector_utility.h"
#include "utilities/older/collision_utility.h"
#include "utilities/older/navigation_utility.h"
#include "utilities/older/object_extension.h"
#include "utilities/older/scene_objects.h"
#include "utilities/older/vector_extension.h"

using namespace engine;
using namespace utilities::maths;
using namespace utilities::older;
using utilities::older::ColorExtension;
using utilities::older::TransformExtension;
using utilities::older::Vector3Extension;

TEST_CASE("Turning and finding points") {
    // Turning goes through sines and cosines, so the results are compared with a small tolerance.
    const auto isNear = [](Vec3 a, Vec3 b) { return glm::distance(a, b) < 1e-5f; };
    // The arguments are the point, the centre and the angles in degrees. A quarter turn about y
    // takes x to -z, and one about z takes y to -x.
    CHECK(isNear(Vector3Extension::Rotate({1, 0, 0}, Vec3(0), {0, 90, 0}), {0, 0, -1}));
    CHECK(isNear(Vector3Extension::Rotate({0, 1, 0}, Vec3(0), {0, 0, 90}), {-1, 0, 0}));
    // One corner is raised to 5 and the point tested lies at 9: heights don't matter.
    const std::vector<Vec3> square{{0, 0, 0}, {2, 5, 0}, {2, 0, 2}, {0, 0, 2}};
    CHECK(Vector3Extension::IsInsideXZ({1, 9, 1}, square));
    CHECK_FALSE(Vector3Extension::IsInsideXZ({3, 0, 1}, square));
    // The distance is exactly the limit of 0.5, which doesn't count as near.
    CHECK_FALSE(Vector3Extension::IsContainNearest({{0, 0, 0}}, {0.5f, 0, 0}, 0.5f));
    // 0.5 * 255 = 127.5 is cut to 127, 7F. The alpha is dropped.
    CHECK(ColorExtension::ToHex({1, 0.5f, 0, 0.2f}) == "#FF7F00");

    const std::vector<Vec3> around = Vector3Utility::GetDirectionsByAngle(4);
    // Four directions are quarter turns: right has index 1 and backwards index 2.
    CHECK(isNear(around[1], right));
    CHECK(isNear(around[2], -forward));
    // The height of 5 is ignored, so forward turns to x alone.
    CHECK(isNear(QuaternionUtility::LookYNormalized({1, 5, 0}) * forward, right));
}

TEST_CASE("A size in the world, below scaled parents") {
    TestWorld world;
    Object& top = Object::Create("top");
    // The 0 in z can't be divided by. For a world size of 4 the child gets 4 / 2 = 2 and 4 / 4 =
    // 1, and in z the 4 itself.
    top.transform.SetLocalScale({2, 4, 0});
    Object& child = Object::Create("child", &top);
    TransformExtension::ScaleGlobal(child.transform, {4, 4, 4});
    CHECK(child.transform.LocalScale() == Vec3(2, 1, 4));
    TransformExtension::ScaleTo(child.transform, {2, 2, 2});
    // Multiplies the present local scale by 2, whatever the parent's scale is.
    CHECK(child.transform.LocalScale() == Vec3(4, 2, 8));
    CHECK(TransformExtension::GetMainParent(child.transform) == &top.transform);
    // An object at the top has no main parent; it isn't its own.
    CHECK(TransformExtension::GetMainParent(top.transform) == nullptr);
}

TEST_CASE("Children change their parent and stay where they are") {
    TestWorld world;
    Object& parent = Object::Create("parent");
    parent.transform.SetPosition({5, 0, 0});
    Object& first = Object::Create("first", &parent);
    Object& below = Object::Create("below", &first);
    Object& last = Object::Create("last", &parent);
    // The list isn't emptied by the call: the parent stays in front, and the rest is added depth
    // first, below before last.
    std::vector<Transform*> all{&parent.transform};
    TransformExtension::GetAllChildren(parent.transform, all);
    CHECK(TransformExtension::ToSceneObject(all) == std::vector{&parent, &first, &below, &last});

    Object& other = Object::Create("other");
    other.transform.SetLocalScale(2);
    const auto moved = TransformExtension::SetParent(TransformExtension::GetChildTransforms(parent.transform), other.transform);
    // Only direct children are moved; below comes along with first.
    CHECK(moved == std::vector{&first.transform, &last.transform});
    CHECK(last.Parent() == &other);
    // The new parent is scaled by 2, so the local place has to change to 2.5 for the child to stay
    // at 5.
    CHECK(last.transform.Position() == Vec3(5, 0, 0));
    // A size needs a rectangle, and this object has none.
    CHECK_THROWS_AS(TransformExtension::SizeDelta(last.transform), MissingObject);
}

TEST_CASE("Objects are found by parts of them, and taken away from the last to the first") {
    TestWorld world;
    Object& screen = PlaceAuthored(R"(<object name="screen"> <Canvas/> <object name="PlayBtn"> <Button/> <CanvasGroup/>
        <object name="Icon"/> </object> <object name="Icon"/> <object name="BackBtn"> <Button/> </object> </object>)");
    Object& play = screen.Child(0);
    // This search takes a part of the name and returns the first match. The next one needs the
    // whole name, so the same text finds nothing.
    CHECK(SceneObjectExtension::GetChildByName(screen, "Btn") == &play);
    CHECK_FALSE(TransformExtension::TryFindChildWithName(screen.transform, "Btn"));
    // Goes down into a child before its siblings, so the icon inside PlayBtn comes before the one
    // beside it.
    CHECK(TransformExtension::TryFindChildWithName(screen.transform, "Icon") == &play.Child(0).transform);
    CHECK(SceneObjectExtension::TryGetComponentInParent<Button>(play.Child(0)) == play.Get<Button>());

    const std::vector<Object*> children{&screen.Child(1), &screen.Child(2)};
    // The first object in the list has no button and is passed over.
    CHECK(SceneObjectExtension::TryGetComponent<Button>(children) == screen.Child(2).Get<Button>());
    SceneObjectExtension::SetActive(SceneObjectExtension::SetLayer(children, 3), false);
    CHECK(screen.Child(2).layer == 3);
    CHECK_FALSE(screen.Child(1).IsActive());
    // BackBtn is inactive by now but is included by the argument true. It has no canvas group and
    // adds nothing, not even a null.
    CHECK(BehaviourExtension::GetComponents<CanvasGroup>(screen.GetAllBelow<Button>(true)) == std::vector{play.Get<CanvasGroup>()});

    TransformExtension::DestroyImmediateChildren(screen.transform, [](const Object& child) { return child.name == "Icon"; });
    // One of three children is left, so the condition doesn't simply pick what goes: only the
    // child Icon fits it, and that would leave two.
    CHECK(screen.ChildCount() == 1);
    TransformExtension::DestroyAfter(TransformExtension::GetChildTransforms(screen.transform), 0.1f);
    // The delay of 0.1 seconds hasn't passed, so the child must still be there.
    CHECK(screen.ChildCount() == 1);
    world.Seconds(0.2);
    CHECK(screen.ChildCount() == 0);
}

TEST_CASE("New objects and copies come where they are wanted") {
    TestWorld world;
    Object& parent = Object::Create("parent");
    parent.transform.SetPosition({5, 0, 0});
    const Object& last = ScenesUtility::NewObject("last", &parent);
    const Object& first = ScenesUtility::NewObjectFirst("first", &parent);
    CHECK(&parent.Child(0) == &first);
    // The new object lies at the origin of the world, not at the parent's 5.
    CHECK(last.transform.Position() == Vec3(0));

    CHECK(SceneObjectUtility::Instantiate(Object::Create("tree"), &parent, 3).size() == 3);
    // Two new objects and three copies; the tree that was copied stays outside the parent.
    CHECK(parent.ChildCount() == 5);
    const Model& copy = BehaviourUtility::InstantiateAsTemplate(Object::Create("stone").Add<Model>(), {1, 2, 3}, Quat(1, 0, 0, 0), &parent);
    // The place is meant in the world: the parent's 5 isn't added.
    CHECK(copy.transform.Position() == Vec3(1, 2, 3));
}

TEST_CASE("The middle of many places") {
    // Starts at 9 to show that an empty list sets the result to 0 as well as returning false.
    Vec2 middle(9);
    CHECK_FALSE(Vector3Extension::TryCalculateAverage(std::vector<Vec2>{}, middle));
    CHECK(middle == Vec2(0));
    CHECK(Vector3Extension::TryCalculateAverage(std::vector<Vec2>{{0, 2}, {4, 4}}, middle));
    CHECK(middle == Vec2(2, 3));
    CHECK(Vector3Extension::MedianY({{0, 2, 0}, {4, 4, 0}}) == 3);
    std::vector<Vec3> places{{0, 0, 0}, {1, 0, 0}, {2, 0, 0}};
    // Takes out the place near 1.05 and keeps the order of the rest.
    CHECK(Vector3Extension::FilterNearest(places, {{1.05f, 0, 0}}) == std::vector<Vec3>{{0, 0, 0}, {2, 0, 0}});
}

TEST_CASE("Ways also begin and end beside the walkable ground") {
    TestWorld world;
    const NavigationUtility::Filter filter = NavigationUtility::CreateFilter(-1, 7);
    CHECK(NavigationUtility::GetRandomPositionNearTarget({3, 0, 3}, filter, 5) == Vec3(3, 0, 3));  // no ground anywhere
    // Without ground the way is the straight line from start to end.
    CHECK(NavigationUtility::CalculatePath({0, 0, 0}, {4, 0, 0}, filter) == std::vector<Vec3>{{0, 0, 0}, {4, 0, 0}});

    Object::Create("ground").Add<WalkableGround>().size = {20, 20};
    PathStatus status;
    // The ground is 20 wide and the ends are 30 apart, so the way has to include stretches beside
    // the ground.
    const std::vector<Vec3> path = NavigationUtility::CalculatePath({-15, 0, 0}, {15, 0, 0}, filter, &status);
    CHECK(status == PathStatus::Complete);
    CHECK(path.front() == Vec3(-15, 0, 0));
    CHECK(path.back() == Vec3(15, 0, 0));
    // Start and end plus at least two points between them; it also guards the loop below.
    REQUIRE(path.size() >= 4);
    for (std::size_t i = 1; i < path.size(); ++i) CHECK(path[i].x >= path[i - 1].x);  // never back
    CHECK(NavigationUtility::GetPositionsOnRange(Vec3(0), filter, 5).size() == 16);
}

TEST_CASE("What falls lands on the ground, and walls push back") {
    TestWorld world;
    Object& box = Object::Create("box");
    box.Add<BoxCollider>().SetSize({4, 2, 4});
    world.Seconds(0.05);
    // All bits are set, so the mask takes in every layer.
    constexpr int all = -1;
    // The box is 2 high around the origin, so its top is at 1, where the fall ends.
    CHECK(CollisionUtility::CorrectVerticalDown({0, 3, 0}, 3, 1, all) == doctest::Approx(1));
    // At x = 9 the box, which reaches to 2, isn't below. Nothing stops the fall, and it ends at 1
    // - 1.2 = -0.2.
    CHECK(CollisionUtility::CorrectVerticalDown({9, 3, 0}, 3, 1, all) == doctest::Approx(1 - 60.0 / 50));

    // With its radius of 1 at x = 2.5 the walker reaches to 1.5, half a unit into the box, whose
    // side is at 2.
    struct Walker final : IColliderData {
        Vec3 getPosition() const override { return {2.5f, 0, 0}; }
        Vec3 getVelocity() const override { return {-0.1f, 0, 0}; }
        float getRadius() const override { return 1; }
    };
    const Vec3 next = CollisionUtility::CorrectCollision(Walker(), {2.4f, 0, 0}, 0.2f, 4, all);
    // Stopping at 2.5 wouldn't do: the step to 2.4 is turned into a push outwards.
    CHECK(next.x > 2.5f);
}

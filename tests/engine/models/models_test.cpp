/*
 * Builds meshes from short recipes and measures them, as a comparison of vertices would break with
 * each change of the triangles. Build turns XML into a mesh; volume, extent, area, colours and
 * normals are then compared with values worked out by hand. Further tests look at the simpler
 * shapes stored with a mesh, and at the log when a recipe or a name is wrong. Boxes stand on the
 * height given by at rather than being centred on it, which the expected numbers rely on.
 */
#include "engine/models/models.h"

#include "engine/models/flat_overlaps.h"
#include "engine/models/model_recipe.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

Mesh Build(const std::string& recipe) {
    const auto file = DataFile::FromText("models/test.xml", recipe);
    ModelRecipe model;
    DescriptionOf<ModelRecipe>().Read(DataValue(*file, file->Root()), &model);
    // Returns a copy, since the recipe ends with this function.
    return *model.GetMesh(Palette::For(""));
}

// Right only if the surface has no hole and all of it looks outwards, as it is measured from a point far outside.
float Volume(const Mesh& mesh) {
    const Vec3 far{7, 11, 13};
    float volume = 0;
    for (std::size_t i = 0; i < mesh.indices.size(); i += 3) {
        const auto corner = [&](int k) { return mesh.vertices[mesh.indices[i + k]].position - far; };
        // Each triangle makes a tetrahedron with the far point, and its volume has a sign: faces
        // turned away from the point add, faces turned towards it subtract. What lies between the
        // point and the shape cancels out, unless a face is missing or turned round.
        volume += glm::dot(corner(0), glm::cross(corner(1), corner(2))) / 6;
    }
    return volume;
}

}

TEST_CASE("Recipes make closed shapes of the size they say") {
    TestWorld world;
    struct Case {
        const char* recipe;
        float volume;
        Vec3 size;
    };
    const Case cases[] = {
        {"<Model> <box size='2 3 4' bevel='0'/> </Model>", 24, {2, 3, 4}},
        {"<Model> <box size='2 3 4' bevel='0' top='0 1'/> </Model>", 12, {2, 3, 4}},              // a roof
        {"<Model> <box size='2 2 2' bevel='0.5'/> </Model>", 5.6667f, {2, 2, 2}},  // 1.5 less at the edges, 0.8333 at the corners
        {"<Model> <bar from='0 1 0' to='0 1 3' radius='1' sides='4'/> </Model>", 6, {1.4142f, 1.4142f, 3}},
        {"<Model> <cylinder radius='1' height='3' sides='4' axis='x' bevel='0'/> </Model>", 6, {3, 1.4142f, 1.4142f}},
        {"<Model> <extrusion outline='0 0, 2 0, 2 1, 1 1, 1 2, 0 2' depth='2'/> </Model>", 6, {2, 2, 2}},  // an L
        {"<Model> <box size='1 1 1' bevel='0' at='2 0 1' mirror='xz'/> </Model>", 4, {5, 1, 3}},
        {"<Model> <row count='3' step='2 0 0'> <box size='1 1 1' bevel='0'/> </row> </Model>", 3, {5, 1, 1}},
        {"<Model> <ring count='4' radius='2'> <box size='1 1 1' bevel='0'/> </ring> </Model>", 4, {5, 1, 5}},
        {"<Model size='0 0 8'> <box size='2 3 4' bevel='0'/> </Model>", 192, {4, 6, 8}},
        {"<Model size='4 3 8'> <box size='2 3 4' bevel='0' at='5 5 5'/> </Model>", 96, {4, 3, 8}},
    };
    for (const Case& c : cases) {
        INFO(std::string_view(c.recipe));
        const Mesh mesh = Build(c.recipe);
        CHECK(Volume(mesh) == doctest::Approx(c.volume).epsilon(0.001));
        CHECK(glm::distance(mesh.highest - mesh.lowest, c.size) < 0.001f);
    }
    CHECK(world.log.empty());
}

TEST_CASE("Simpler shapes stand where the full one does and are as large") {
    TestWorld world;
    // The ball is a speck next to the other parts, and it sits at the very edge of the box. A
    // simpler shape may lose such a detail, but its error has to admit it.
    const Mesh mesh = Build(
        "<Model size='0 8 0'> <box size='3 1 3' at='5 2 0'/> <cylinder radius='1' height='2.95' at='5 3.05 0' sides='24'/>"
        "<ball size='0.05 0.05 0.05' at='3.5 3 0'/> </Model>");
    REQUIRE(!mesh.simpler.empty());
    // Carried through the loop, so each shape must have fewer triangles than the one before it and
    // not just fewer than the full one.
    std::size_t before = mesh.indices.size();
    for (const Mesh& simpler : mesh.simpler) {
        INFO(simpler.error);
        CHECK(simpler.indices.size() < before);
        before = simpler.indices.size();
        CHECK(glm::distance(simpler.lowest, mesh.lowest) < 2 * simpler.error);
        CHECK(glm::distance(simpler.highest, mesh.highest) < 2 * simpler.error);
        CHECK(Volume(simpler) == doctest::Approx(Volume(mesh)).epsilon(0.05));
    }
}

TEST_CASE("Icing around rounded edges covers the sharp ones of simpler shapes, too") {
    TestWorld world;
    // The dark box reaches up to 3 and the white one lies from 2.5 to 3 with the same outline.
    // Once the bevel of 0.4 is simplified away, the dark edges would come out exactly where the
    // white ones are.
    const Mesh mesh = Build("<Model> <box size='6 3 9' bevel='0.4' color='#000000'/>"
                            "<box size='6 0.5 9' at='0 2.5 0' bevel='0' color='#FFFFFF'/> </Model>");
    REQUIRE(!mesh.simpler.empty());
    for (const Vertex& vertex : mesh.simpler.back().vertices) {
        // Skips the icing. Half of the range separates black from white even where white is
        // shaded.
        if ((vertex.color & 255) > 128) continue;
        CHECK(vertex.position.y < 2.99f);
        CHECK(std::abs(vertex.position.x) < 2.99f);
    }
}

TEST_CASE("What lies inside another part of a model is left out, and all else is there") {
    TestWorld world;
    struct Case {
        const char* what;
        const char* recipe;
        float least, most;  // area; a cut reaches a little into the other part
    };
    const Case cases[] = {
        {"a window's box that runs through a house",
         "<Model> <box size='8 8 8' bevel='0'/> <box size='2 2 8.8' at='0 3 0' bevel='0'/> </Model>", 384 + 8 + 6.4f, 384 + 8 + 6.4f + 1},
        {"one box on another", "<Model> <box size='4 4 4' bevel='0'/> <box size='4 2 4' at='0 4 0' bevel='0'/> </Model>", 128, 130},
        {"boxes that share a wall's surface", "<Model> <box size='4 4 4' bevel='0'/> <box size='2 2 4' bevel='0'/> </Model>", 112, 112.1f},
        {"a box beside another", "<Model> <box size='4 4 4' bevel='0'/> <box size='4 4 4' at='4.1 0 0' bevel='0'/> </Model>", 192, 192.1f},
        {"a box in the corner of an L",
         "<Model> <extrusion outline='0 0, 4 0, 4 1, 1 1, 1 4, 0 4' depth='2'/> <box size='2 2 1' at='2.5 1.5 0' bevel='0'/> </Model>", 62,
         62.1f},
    };
    for (const Case& c : cases) {
        INFO(std::string_view(c.what));
        const Mesh mesh = Build(c.recipe);
        float area = 0;
        for (std::size_t i = 0; i < mesh.indices.size(); i += 3) {
            const auto corner = [&](int k) { return mesh.vertices[mesh.indices[i + k]].position; };
            area += glm::length(glm::cross(corner(1) - corner(0), corner(2) - corner(0))) / 2;
        }
        CHECK(area >= c.least - 0.01f);
        CHECK(area <= c.most);
    }
}

TEST_CASE("A narrow bevel bends the light, large faces stay flat") {
    TestWorld world;
    const Mesh mesh = Build("<Model> <box size='10 10 10' bevel='0.5'/> </Model>");
    for (const Vertex& vertex : mesh.vertices) {
        const Vec3 normal = glm::abs(vertex.normal);
        // No vertex has a slanted normal, not even on the bevel: its corners use the normals of
        // the large faces beside it, so light changes across the narrow strip.
        CHECK(std::max({normal.x, normal.y, normal.z}) > 0.99f);
    }
}

TEST_CASE("What a recipe or a name gets wrong costs one part, not the model") {
    TestWorld world;
    const Mesh mesh = Build("<Model>\n <box size='1 1 1' bevel='0'/>\n <bloc/>\n</Model>");
    CHECK(Volume(mesh) == doctest::Approx(1));
    REQUIRE(world.log.size() == 1);
    CHECK(world.log[0].text.starts_with("data/models/test.xml:3: "));

    const auto parcel = Models::Find("no-such-thing");
    CHECK(Models::Find("no-such-thing") == parcel);
    CHECK(!parcel->indices.empty());
    // The name was looked up twice but logged once.
    CHECK(world.log.size() == 2);

    const auto file = DataFile::FromText("resources/shop.xml", "<object>\n    <Model model='benhc'/>\n</object>");
    ModelName name;
    const DataValue model(*file, file->Root().first_child());
    CHECK(KindOf<ModelName>().Read(model.Part("benhc"), &name));
    // Reading the name succeeds although no such model exists. The complaint comes with the
    // lookup, and the name still knows the file and line it was read from.
    CHECK(!Models::Find(name)->indices.empty());
    REQUIRE(world.log.size() == 3);
    CHECK(world.log[2].text == "data/resources/shop.xml:2: no model \"benhc\", showing a parcel instead");
}

TEST_CASE("Of two colours in one plane the smaller one lies on top, or they would flicker") {
    TestWorld world;
    const std::string body = "<box size='4 2 8' bevel='0' color='#FF0000'/>";
    // Body and bonnet both end at a height of 2. The bonnet's top of 9 is smaller than the body's
    // 32, so it has to win in either order of the parts.
    const std::string bonnet = "<box size='3 1 3' at='0 1 0' bevel='0' color='#0000FF'/>";
    for (const std::string& parts : {body + bonnet, bonnet + body}) {
        const Mesh mesh = Build("<Model corners='0'>" + parts + "</Model>");
        CHECK(!FindFlicker(mesh));
        const auto top = std::ranges::max_element(mesh.vertices, {}, [](const Vertex& vertex) { return vertex.position.y; });
        // The lowest byte is red, so the highest vertex belongs to the blue bonnet.
        CHECK((top->color & 255) == 0);
    }
}

TEST_CASE("Corners are dark, and windows shine after dark all the same") {
    TestWorld world;
    const Mesh house = Build("<Model color='#FFFFFF'> <box size='4 4 4'/> <box size='2 2 4.2' at='0 1 0' bevel='0' color='#BFEBFF00'/> </Model>");
    // The highest byte is 0 for the window's colour, which ends in 00, and 255 for colours given
    // without it. Shading the corners must leave this byte alone.
    const auto isLit = [](const Vertex& vertex) { return vertex.color >> 24 == 0; };
    CHECK(std::ranges::any_of(house.vertices, isLit));
    CHECK(!std::ranges::all_of(house.vertices, isLit));
}

TEST_CASE("Colours are darker where parts meet") {
    TestWorld world;
    const Mesh mesh = Build("<Model color='#FFFFFF'> <box size='1 1 1' at='0 2 0'/> <box size='4 1 4' at='0 3.4 0'/> </Model>");
    const auto lightAt = [&](float height) {
        const auto there = [&](const Vertex& vertex) {
            return vertex.normal.y > 0.9f && std::abs(vertex.position.y - height) < 0.01f;
        };
        // Compares one channel, which is enough for a white model. The search needs a vertex that
        // looks up at this height, since its result is used unchecked.
        return std::find_if(mesh.vertices.begin(), mesh.vertices.end(), there)->color >> 8 & 255;
    };
    CHECK(lightAt(3) < 220);  // on the small box, under the large one
    CHECK(lightAt(4.4f) == 255);
}

TEST_CASE("A recipe that uses itself leaves itself out") {
    TestWorld world;
    // The recipe has to be registered under its name before the mesh is made, so that the use
    // inside it leads back to itself.
    ModelRecipe& recipe = Resources::Add("hen", std::make_unique<ModelRecipe>());
    const auto file = DataFile::FromText("models/hen.xml", "<Model> <box size='2 3 4' bevel='0'/> <use model='hen'/> </Model>");
    DescriptionOf<ModelRecipe>().Read(DataValue(*file, file->Root()), &recipe);
    // Just the box's 2 * 3 * 4 is left, with a single error and no endless recursion.
    CHECK(Volume(*recipe.GetMesh(Palette::For(""))) == doctest::Approx(24));
    CHECK(world.Logged(LogLevel::Error) == 1);
}

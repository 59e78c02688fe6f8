/*
 * Checks mesh and image effects on a small canvas, mostly by what they leave on the screen: a test
 * builds nodes, adds the effect, lets frames pass where the effect needs them and reads single
 * pixels, alphas or material values back. Places are canvas units that OnScreen turns into pixels.
 * The last test needs resource files instead of pixels, so it stands on the panel fixture.
 */
#include "engine/backend/pictures.h"
#include "engine/render/camera.h"
#include "engine/render/particle_system.h"
#include "engine/render/shader.h"
#include "framework/ui/effects/masks.h"
#include "framework/ui/effects/mesh_effects.h"
#include "framework/ui/effects/mesh_updater.h"
#include "tests/framework/ui/panel_test.h"
#include "tests/framework/ui/widgets/author.h"
#include "tests/support/ui_test.h"

using namespace Tovin;
using Engine::Mesh;
using Engine::Vec2;

namespace {

class Effects : public UiTest {
protected:
    ~Effects() override {
        Engine::FrameLoop::ShutDown();
        Singletons::Reset();
    }
    static int GreenAt(Vec2 place) {
        // One pixel is enough. A plain white image has full green too, so callers only compare
        // with a limit.
        return Engine::Renderer::ReadScreen(Engine::Vector2Int(OnScreen(place)), {1, 1}).rgba[1];
    }
    // A triangle of 100 units to the right of and above its origin.
    static std::shared_ptr<Mesh> Triangle(const std::string& name) {
        return std::make_shared<Mesh>(Mesh{name, {{0, 0, 0}, {0, 100, 0}, {100, 0, 0}}, {}, {{{0, 1, 2}}}});
    }
    // The mesh may be null, which gives a parent that draws nothing until something fills its
    // filter.
    Ref<Engine::MeshFilter> MakeMesh(Vec2 place, const Ref<SceneObject>& parent, std::shared_ptr<Mesh> mesh) {
        const auto node = MakeNode("Mesh", place, {0, 0}, parent);
        node->Add<Engine::MeshRenderer>();
        const auto filter = node->Add<Engine::MeshFilter>();
        filter->SetMesh(std::move(mesh));
        return filter;
    }
};

TEST_F(Effects, AnImageFillsFourFreePoints) {
    const auto image = MakeImage("Image", {0, 0}, {20, 20});
    const auto modify = image->Add<UIMeshModify>();
    // The points span a rhombus where |x| + |y| is at most 200. (-150, 0) gives 150 and is filled;
    // (150, 150) gives 300 and is not. All places tested lie outside the 20 by 20 rect of the
    // image, so only the free points can fill them.
    modify->SetBindPos({{-200, 0, 0}, {0, 200, 0}, {200, 0, 0}, {0, -200, 0}});
    for (const auto& [place, isFilled] : {std::pair(Vec2(-150, 0), true),
                                          {{0, 150}, true},
                                          {{0, -150}, true},
                                          {{150, 150}, false},
                                          {{-150, -150}, false}}) {
        EXPECT_EQ(GreenAt(place) > 200, isFilled) << place.x << ", " << place.y;
    }
    // With fewer than four points the shape is no longer drawn there.
    modify->SetBindPos({{-200, 0, 0}});
    EXPECT_LT(GreenAt({-150, 0}), 200);
}

TEST_F(Effects, MeshesBelowAnObjectBecomeOne) {
    const auto whole = MakeMesh({50, 0}, canvas, nullptr);
    MakeMesh({0, 0}, Ref<SceneObject>(&whole->Node()), Triangle("a"));
    MakeMesh({-200, 100}, Ref<SceneObject>(&whole->Node()), Triangle("b"));
    const auto seen = [] {
        // Two places inside the triangles, one for each, and one below both that must stay empty.
        return std::array{GreenAt({60, 10}) > 200, GreenAt({-140, 110}) > 200, GreenAt({0, -50}) > 200};
    };
    Engine::Texture picture(1, 1, std::vector<uint8_t>{0, 255, 0, 255}); // white would have red as well
    const auto sprite = Engine::Sprite::Of(&picture);
    // SetSprite gets a bare pointer, so picture and sprite stay in scope until the last pixel is
    // read.
    whole->Node().Child(0)->Get<Engine::MeshRenderer>()->SetSprite(sprite.get());
    const auto redAt = [](Vec2 place) {
        return Engine::Renderer::ReadScreen(Engine::Vector2Int(OnScreen(place)), {1, 1}).rgba[0];
    };
    constexpr std::array kBoth{true, true, false};
    EXPECT_EQ(seen(), kBoth);
    // The children are merged into the parent's filter and switched off. The picture must look the
    // same before and after, with one part for each child, as only the first has a sprite.
    whole->Node().Add<CombineMesh>();
    Step();
    EXPECT_EQ(seen(), kBoth);
    EXPECT_LT(redAt({60, 10}), 50) << "it has lost its picture";
    EXPECT_EQ(whole->SharedMesh()->parts.size(), 2u);
    EXPECT_FALSE(whole->Node().Child(0)->IsActiveSelf());
}

TEST_F(Effects, ATrailFadesTowardsItsFirstSibling) {
    const auto trail = MakeNode("Trail", {0, 0}, {0, 0});
    for (int i = 0; i < 5; ++i) MakeImage("Part", {0, 0}, {10, 10}, trail)->Add<AlphaGradient>();
    Step();
    // Alpha is the index divided by the number of siblings, here 5, so the last has 4 / 5 = 0.8.
    // The first would get 0 and takes the 0.2 of the second instead.
    for (const auto& [index, alpha] : {std::pair(0, 0.2f), {1, 0.2f}, {2, 0.4f}, {3, 0.6f}, {4, 0.8f}}) {
        EXPECT_NEAR(trail->Child(index)->Get<Engine::Image>()->Alpha(), alpha, 0.001f);
    }
}

TEST_F(Effects, AHoleClosesOntoItsTarget) {
    MakeImage("Target", {100, 200}, {60, 80});
    const auto cover = MakeImage("Cover", {0, 0}, {750, 1334});
    // The two uniforms are what the mask writes and the test reads back from the material.
    Engine::Shader shader("uniform float _Silder; uniform vec4 _Center; vec4 Paint() { return tint; }");
    Engine::Material material{Ref<Engine::Shader>(&shader)};
    cover->Get<Engine::Image>()->SetMaterial(&material);
    AddAuthored<UIClipMask>(cover, R"({"target": "../Target"})");
    EXPECT_NEAR(material.GetVector("_Center").x, 100, 0.1f);
    EXPECT_NEAR(material.GetVector("_Center").y, 200, 0.1f);
    // The hole starts large enough to reach the farthest corner of the cover. From the target at
    // (100, 200) to the corner (-375, -667) that is 475 across and 867 down, about 989.
    EXPECT_NEAR(material.GetFloat("_Silder"), glm::length(Vec2(475, 867)), 0.5f);
    StepSeconds(3);
    // At the end it just encloses the target: half the diagonal of 60 by 80 is 50.
    EXPECT_NEAR(material.GetFloat("_Silder"), 50, 0.5f);
}

class MeshSets : public PanelTest {};

TEST_F(MeshSets, LoadOnceForAllTheirMeshes) {
    files["assets/resources/Shapes.json"] = R"({"class": "MeshHolder", "m_MeshList": [
        {"name": "Tri", "vertices": [[0, 0, 0], [0, 1, 0], [1, 0, 0]], "parts": [{"triangles": [0, 1, 2]}]},
        {"name": "Dot"}]})";
    Install();
    const auto node = SceneObject::Create("Shape");
    const auto filter = node->Add<Engine::MeshFilter>();
    const auto updater = node->Add<MeshUpdater>();
    updater->SetMesh("Resources/Shapes", "Tri");
    ASSERT_TRUE(filter->SharedMesh());
    EXPECT_EQ(filter->SharedMesh()->vertices.size(), 3u);
    updater->SetMesh("Resources/Shapes", "Dot");
    EXPECT_EQ(filter->SharedMesh()->name, "Dot");
    // A set that can't be found leaves the mesh that was there.
    updater->SetMesh("Resources/Nothing", "Tri");
    EXPECT_EQ(filter->SharedMesh()->name, "Dot");
    Engine::Destroy(node);
    // The object goes away with the frame, and the loader it used must be given back with it.
    Step();
    EXPECT_EQ(ResLoader::activeResLoaderCount(), 0);
}

} // namespace

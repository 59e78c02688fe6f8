/*
 * Compiles shaders on a real graphics context behind an offscreen window and checks what they
 * paint. Shaders from the content must compile, while one that does not must be logged and give
 * way to the standard shader. The last test draws five squares with different materials in one
 * picture and reads the screen back, so that values leaking from one material to the next become
 * visible.
 */
#include "engine/assets/assets.h"
#include "engine/backend/pictures.h"
#include "engine/backend/window.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/render/shader.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "tests/support/engine_test.h"

namespace {

using namespace Engine;

// The window has to be open before a test makes a shader or texture, and stays open until the test
// is over.
class ShadersTest : public EngineTest {
protected:
    ShadersTest() { Window::OpenOffscreen({64, 64}); }
    ~ShadersTest() override { Window::Close(); }
};

TEST_F(ShadersTest, ThoseOfTheContentAreTakenByTheGraphicsCard) {
    const std::vector<Ref<Shader>> shaders = Assets::LoadAll<Shader>("Shader");
    // The lower bound keeps the loop below from passing on an empty list.
    EXPECT_GT(shaders.size(), 5u);
    for (const Ref<Shader>& shader : shaders) EXPECT_TRUE(shader->IsSupported()) << shader->Name();
    EXPECT_TRUE(Shader::Find("UI/UIClipImage")->IsSupported());
    EXPECT_FALSE(Shader::Find("Shader/Nothing"));
}

TEST_F(ShadersTest, ABrokenOneIsNamedAndReplaced) {
    Shader broken("vec4 Paint() { return wrong; }");
    broken.SetName("Shader/Wobble");
    EXPECT_FALSE(broken.IsSupported());
    EXPECT_EQ(&broken.Usable(), &Shader::Standard());
    EXPECT_TRUE(Logged("Shader/Wobble"));
    EXPECT_TRUE(Logged("wrong"));
}

// Side by side on the screen, each as bright as its material says.
TEST_F(ShadersTest, WhatIsPaintedTogetherKeepsItsOwnValues) {
    Shader broken("vec4 Paint() { return wrong; }"),
        dots("uniform vec4 _Color;\nvec4 Paint() { return _Color; }");
    // Red and green share one shader and differ only in _Color. The material none has a shader
    // that fails to compile, so it must look like the square without a material: plain grey.
    Material none(&broken), red(&dots), green(&dots), light(Shader::Find("LightSprite"));
    red.SetVector("_Color", {1, 0, 0, 1});
    green.SetVector("_Color", {0, 1, 0, 1});
    light.SetFloat("_LightIntensity", 0.05f);
    const Texture grey(1, 1, std::array<uint8_t, 4>{100, 100, 100, 255});
    const auto sprite = Sprite::Of(Ref(const_cast<Texture*>(&grey)));

    SceneObject::Create("Camera")->Add<Camera>()->SetOrthographicSize(2.5f);
    // Red and green are kept apart by squares with other shaders, so the value of _Color must be
    // right again after the shader has changed in between.
    const std::array<std::pair<Material*, Color>, 5> wanted{{{nullptr, {100, 100, 100}},
                                                             {&red, {255, 0, 0}},
                                                             {&light, {138, 138, 138}},
                                                             {&none, {100, 100, 100}},
                                                             {&green, {0, 255, 0}}}};
    for (size_t i = 0; i < wanted.size(); ++i) {
        const auto node = SceneObject::Create("Square");
        // The centres lie at -2, -1, 0, 1 and 2, one for each fifth of the picture's width.
        node->SetLocalPosition({static_cast<float>(i) - 2, 0, 0});
        node->SetLocalScale(100);
        node->Add<SpriteRenderer>()->SetSprite(sprite.get());
        node->Get<SpriteRenderer>()->SetMaterial(wanted[i].first);
    }
    const Pixels seen = Renderer::ReadScreen({0, 0}, Vector2Int(Renderer::ScreenSize()));
    for (size_t i = 0; i < wanted.size(); ++i) {
        // The middle of fifth i lies at (2i + 1) / 10 of the width: in a picture 64 wide that is
        // column 6 for the first square and 57 for the last.
        const Vector2Int place(seen.size.x * (2 * static_cast<int>(i) + 1) / 10, seen.size.y / 2);
        const uint8_t* const pixel = &seen.rgba[4 * static_cast<size_t>(place.y * seen.size.x + place.x)];
        const Color color = wanted[i].second;
        EXPECT_NEAR(pixel[0], color.r, 1) << i;
        EXPECT_NEAR(pixel[1], color.g, 1) << i;
        EXPECT_NEAR(pixel[2], color.b, 1) << i;
    }
}

} // namespace

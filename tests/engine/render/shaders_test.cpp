#include "engine/assets/assets.h"
#include "engine/backend/window.h"
#include "engine/render/shader.h"
#include "tests/support/engine_test.h"

namespace {

using namespace Engine;

class ShadersTest : public EngineTest {
protected:
    ShadersTest() { Window::OpenOffscreen({64, 64}); }
    ~ShadersTest() override { Window::Close(); }
};

TEST_F(ShadersTest, ThoseOfTheContentAreTakenByTheGraphicsCard) {
    const std::vector<Ref<Shader>> shaders = Assets::LoadAll<Shader>("Shader");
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

} // namespace

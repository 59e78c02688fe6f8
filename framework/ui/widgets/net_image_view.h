#pragma once

#include <string>

#include "engine/ui/raw_image.h"
#include "framework/resources/i_res.h"

namespace Tovin {

// Not used by the game yet.
// Shows a picture from the web in a raw image. One that can't be had leaves the image off.
class NetImageView : public Component {
public:
    const std::string& imageUrl() const { return m_Url; }
    // Asks for the picture, unless it is the present one.
    void SetImageUrl(std::string url);
    // Together with the address the name of the resource.
    const std::string& prefixKey() const { return m_PrefixKey; }
    void SetPrefixKey(std::string prefix) { m_PrefixKey = std::move(prefix); }
    // Called each time a picture has come.
    void RegisterShowCallback(Run<> callback) { m_ShowCallback = std::move(callback); }

    template <class V> void Fields(V& v) {
        v("m_Image", m_Image);
        v("m_PrefixKey", m_PrefixKey);
        v("m_Url", m_Url);
        v("m_HideWhenLoading", m_HideWhenLoading);
    }

protected:
    void OnWake() override;
    void OnGone() override;

private:
    void RequestImage();
    void OnImageLoadFinish(bool result, const Ref<IRes>& res);
    void Release(Ref<IRes>& res);

    Ref<Engine::RawImage> m_Image; // by default the one on the same object
    std::string m_PrefixKey = "NetImage:";
    std::string m_Url;
    bool m_HideWhenLoading = true; // else the picture before stays until the new one is there
    bool m_IsAwake = false;
    // One reference on each: the picture asked for, and the one shown until it comes.
    Ref<IRes> m_Res;
    Ref<IRes> m_PreRes;
    Run<> m_ShowCallback;
};

} // namespace Tovin

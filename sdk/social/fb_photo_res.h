#pragma once

#include "framework/resources/abstract_res.h"
#include "framework/ui/widgets/net_image_view.h"
#include "outside/social/social_network.h"
#include "sdk/social/facebook_user_info.h"

namespace Tovin {

// Not used by the game yet.
// The photo of a member of the social network, as a Texture: "FBPhoto:" and the member's id, and perhaps
// "?100&100" for its size. Kept in a file from the first time on.
class FBPhotoRes final : public PooledRes<FBPhotoRes, BaseRes> {
public:
    static constexpr const char* PREFIX_KEY = "FBPhoto:";
    static std::string CreatePhotoURL(const std::string& userID, int width, int height);
    // As the network names it: "/100/picture?width=64&height=64".
    static std::string URL2FBGetParam(const std::string& url);

    void LoadAsync() override;
    void OnCacheReset() override;

protected:
    void OnAllocate() override { m_Url = name().substr(std::string_view(PREFIX_KEY).size()); }

private:
    std::string CacheFile() const;
    void OnPhoto(const Outside::SocialNetwork::Answer& answer);
    bool Show(const std::string& bytes);

    std::string m_Url;
};

// Shows a member's photo in a raw image.
class FBPhotoView final : public NetImageView {
public:
    Ref<UserInfoBase> userBase() const { return m_UserBase; }
    void SetUserBase(Ref<UserInfoBase> user);

    template <class V> void Fields(V& v) {
        NetImageView::Fields(v);
        v("m_PhotoWidth", m_PhotoWidth);
        v("m_PhotoHeight", m_PhotoHeight);
    }

private:
    int m_PhotoWidth = -1; // -1: as the network has it
    int m_PhotoHeight = -1;
    Ref<UserInfoBase> m_UserBase;
};

} // namespace Tovin

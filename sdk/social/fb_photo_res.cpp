/*
 * Gets a member's photo from a file stored by an earlier load, or else from the social network,
 * and makes a texture of its bytes. OnAllocate cuts m_Url out of the resource's name; LoadAsync
 * tries the file first, and OnPhoto takes the network's answer. FBPhotoView puts together the id
 * and size that such a name carries.
 */
#include "sdk/social/fb_photo_res.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/render/texture.h"
#include "engine/storage/files.h"
#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"
#include "framework/core/text/string_hash.h"
#include "framework/resources/file_path.h"

namespace Tovin {

using Engine::Files;
using Outside::SocialNetwork;

static const Engine::RegisterComponent<FBPhotoView> registeredFBPhotoView;

std::string FBPhotoRes::CreatePhotoURL(const std::string& userID, int width, int height) {
    return Format("{0}?{1}&{2}", userID, width, height);
}

std::string FBPhotoRes::URL2FBGetParam(const std::string& url) {
    const size_t question = url.find('?');
    if (question == std::string::npos) return Format("/{0}/picture", url);
    // For "100?64&48" this is 6, which gives the width 64 and the height 48. Without an "&" the
    // search yields npos; the two min calls then keep substr within the text, and the height is
    // empty.
    const size_t between = std::min(url.find('&', question), url.size());
    const std::string width = url.substr(question + 1, between - question - 1);
    const std::string height = url.substr(std::min(between + 1, url.size()));
    return Format("/{0}/picture?width={1}&height={2}", url.substr(0, question), Helper::String2Int(width),
                  Helper::String2Int(height));
}

std::string FBPhotoRes::CacheFile() const {
    // The hash covers the size as well as the id, so "100" and "100?64&64" are stored apart.
    return FilePath::persistentDataPath4Photo() + Format("FBPhoto_{0}", StringHash(m_Url));
}

void FBPhotoRes::OnCacheReset() {
    BaseRes::OnCacheReset();
    m_Url.clear();
}

void FBPhotoRes::LoadAsync() {
    if (!CheckLoadAble() || m_Url.empty()) return;
    SetResState(eResState::kLoading);
    const std::optional<std::string> stored = Files::ReadWhole(CacheFile());
    // A stored file that can't be turned into a texture isn't the end: the photo is asked for
    // again, and a good answer replaces the file.
    if (stored && Show(*stored)) return;
    SocialNetwork::GetPicture(URL2FBGetParam(m_Url),
                              [self = Ref<FBPhotoRes>(this)](const SocialNetwork::Answer& answer) {
                                  if (self) self->OnPhoto(answer);
                              });
}

void FBPhotoRes::OnPhoto(const SocialNetwork::Answer& answer) {
    // An answer that comes when nobody holds the photo any more counts as a failure and isn't
    // stored.
    const bool isWanted = answer.error.empty() && refCount() > 0;
    if (!isWanted || !Show(answer.json)) OnResLoadFaild();
    else Files::WriteWhole(CacheFile(), answer.json);
}

bool FBPhotoRes::Show(const std::string& bytes) {
    try {
        m_Asset = Engine::Assets::Keep(Engine::Texture::FromImage(bytes));
    } catch (const std::exception& error) {
        Log::e(error);
        return false;
    }
    // Set after m_Asset, so whoever sees kReady finds the texture there.
    SetResState(eResState::kReady);
    return true;
}

void FBPhotoView::SetUserBase(Ref<UserInfoBase> user) {
    m_UserBase = user;
    if (!user) return SetImageUrl("");
    SetPrefixKey(FBPhotoRes::PREFIX_KEY);
    // Both have to be set; a single -1 asks for the photo as the network has it.
    const bool hasSize = m_PhotoWidth >= 0 && m_PhotoHeight >= 0;
    SetImageUrl(hasSize ? FBPhotoRes::CreatePhotoURL(user->userID, m_PhotoWidth, m_PhotoHeight)
                        : user->userID);
}

} // namespace Tovin

/*
 * Loads the mail settings asset on first use, hands out the copy that ConfigCopy holds from then
 * on, and builds the server address from it. Sender and password are read from the settings store
 * at each call.
 */
#include "sdk/mail/mail_config.h"

#include "engine/storage/settings.h"
#include "framework/core/config/config_copy.h"
#include "framework/core/log/log.h"
#include "framework/resources/res_loader.h"

namespace Tovin {

static const Engine::RegisterConfigAsset<MailConfig> registeredMailConfig;

MailConfig* MailConfig::Instance() {
    if (MailConfig* const held = ConfigCopy<MailConfig>::S->Get()) return held;

    const Ref<ResLoader> loader = ResLoader::Allocate("MailConfig");
    const Ref<MailConfig> asset = loader->LoadSync(MAIL_CONFIG_PATH).As<MailConfig>();
    MailConfig* const copy = asset ? ConfigCopy<MailConfig>::S->Hold(*asset) : nullptr;
    // A failed load isn't remembered here, so the next access tries again; callers must expect
    // null.
    if (!copy) Log::e("Not Find Mail Config File.");
    loader->Recycle2Cache();
    return copy;
}

std::string MailConfig::mailSender() { return Engine::Settings::GetText(kSenderSetting); }
std::string MailConfig::mailPWD() { return Engine::Settings::GetText(kPasswordSetting); }

std::string MailConfig::Server() const {
    const std::string& host = m_MailClient == MailClientType::HOTMAIL ? m_HotmailSmtp
                              : m_MailClient == MailClientType::GMAIL ? m_GmailSmtp
                                                                      : m_CustomSmtp;
    // Host h with the default port gives h:587. Without a host the port is left out too, so
    // callers can test for empty.
    return host.empty() ? "" : Format("{0}:{1}", host, m_SmtpPort);
}

} // namespace Tovin

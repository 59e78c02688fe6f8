#pragma once

#include <string>

#include "engine/assets/config_asset.h"
#include "framework/core/actors/singleton.h"

namespace Tovin {

// Not used by the game yet.
enum class MailClientType { HOTMAIL, GMAIL, CUSTOM };

// Where feedback goes: the authored asset "Config/MailConfig", loaded on first use. Who sends it, and that
// account's password, are no part of the game: they stand in this install's settings.
class MailConfig final : public Engine::ConfigAsset {
public:
    static constexpr SingletonAccess<MailConfig> S{};
    static constexpr const char* MAIL_CONFIG_PATH = "Resources/Config/MailConfig";
    static constexpr const char* kSenderSetting = "MailSender";
    static constexpr const char* kPasswordSetting = "MailPWD";

    static std::string mailSender();
    static std::string mailPWD();
    // "host:port"; empty where none is configured.
    std::string Server() const;
    const std::string& mailReceiver() const { return m_MailReceiver; }

    template <class V> void Fields(V& v) {
        v("m_MailReceiver", m_MailReceiver);
        v("m_SmtpPort", m_SmtpPort);
        v("m_MailClient", m_MailClient);
        v("m_HotmailSmtp", m_HotmailSmtp);
        v("m_GmailSmtp", m_GmailSmtp);
        v("m_CustomSmtp", m_CustomSmtp);
    }

private:
    friend SingletonAccess<MailConfig>;
    static MailConfig* Instance();

    std::string m_MailReceiver;
    int m_SmtpPort = 587;
    MailClientType m_MailClient = MailClientType::HOTMAIL;
    std::string m_HotmailSmtp, m_GmailSmtp, m_CustomSmtp; // the hosts
};

} // namespace Tovin

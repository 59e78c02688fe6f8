/*
 * Keeps the books of a pretended cash service, from balances and finished missions to cash-outs
 * and a piggy bank, in a sealed JSON file. A change that the game asks for goes through InOneStep,
 * which alters m_Books and starts a write, or puts them back if the work throws. m_Kept is the
 * state last known to be on disk; balances, records and mission counts are read from there, so a
 * payment shows once it is written. Steps such as Pay and FillPiggyBank don't save, so they must
 * run inside InOneStep.
 */
#include "outside/cash/cash_ledger.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <stdexcept>

#include "engine/assets/assets.h"
#include "engine/base/application.h"
#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/base/random.h"
#include "engine/storage/field_writer.h"
#include "engine/storage/files.h"
#include "engine/storage/kept_file.h"
#include "outside/cash/cash_service.h"

namespace Outside {
namespace {

using Engine::Clock;
using Engine::Files;

// Amounts are kept as whole ten-thousandths, so adding them up loses nothing: 0.3 is 3000 units.
constexpr double kUnitsInOne = 10'000;
constexpr int64_t kDayMS = 86'400'000;
constexpr const char *kCash = "cash", *kDiamond = "diamond", *kSign = "sign", *kStars = "starcash";

// Days since 1970 in UTC, so a new day begins at midnight there and not by the player's clock.
int64_t Today() { return (Clock::UtcTicks() - Clock::kUnixEpochTicks) / Clock::kTicksPerDay; }

// Nobody else's, and the same again in a run that is played again.
std::string NewUserId() {
    auto seed = static_cast<uint64_t>(Clock::UtcTicks()) ^ Engine::Application::Seed();
    return "player-" + std::to_string(Engine::Random::Next(seed));
}

// A lost digit leaves a text that reads well, but not the same money. So its last line, a comment, is a sum
// over the others. Who edits the file by hand takes that line away.
constexpr std::string_view kSeal = "\n// ";
constexpr size_t kSealSize = kSeal.size() + 16;

std::string Sealed(const std::string& text) {
    uint64_t sum = 14'695'981'039'346'656'037u; // FNV-1a
    for (const char c : text) sum = (sum ^ static_cast<unsigned char>(c)) * 1'099'511'628'211u;
    char digits[17];
    // Leading zeros are written too. That gives the seal a fixed length, and IsSealWhole finds it
    // by counting back 20 characters: 4 of kSeal and 16 digits.
    std::snprintf(digits, sizeof digits, "%016llx", static_cast<unsigned long long>(sum));
    return text + std::string(kSeal) + digits;
}

// Also where there is none.
bool IsSealWhole(const std::string& text) {
    if (text.size() < kSealSize) return true;
    const size_t end = text.size() - kSealSize;
    return text.compare(end, kSeal.size(), kSeal) != 0 || text == Sealed(text.substr(0, end));
}

} // namespace

std::string CashLedger::File() { return Engine::Application::DataFolder() + "/cash_service.json"; }

CashLedger::CashLedger() {
    if (const auto rates = Engine::Assets::Load<CashRates>("Config/CashRates"))
        Engine::CopyFields(*rates, m_Rates);

    const auto read = [this](const std::string& file, bool* isUnreadable) {
        return Read(file, isUnreadable);
    };
    const auto state = Engine::KeptFile::Read(File(), read);
    // If the files were left alone, InOneStep refuses each change, and so nothing is written over
    // them.
    m_IsInOrder = state != Engine::KeptFile::State::LeftAlone;
    m_Kept = m_Books;
    if (state == Engine::KeptFile::State::Restored) Write();
}

bool CashLedger::Read(const std::string& file, bool* isUnreadable) {
    const auto text = Files::ReadWhole(file, isUnreadable);
    if (!text) return false;
    try {
        if (!IsSealWhole(*text)) throw std::runtime_error(file + " is damaged");
        const auto document = Engine::JsonDocument::Parse(*text, file);
        if (!document.Root().IsObject()) throw std::runtime_error(file + " holds no books");
        // Read into fresh books first: if a field throws, m_Books stay as they were and aren't
        // left half filled.
        Books books;
        Engine::FieldReader reader(document.Root());
        reader.AllowUnknownNames();
        books.Fields(reader);
        m_Books = std::move(books);
        return true;
    } catch (const std::exception& error) {
        Engine::Console::Error(error.what());
        return false;
    }
}

// Does the work on m_Books as a whole or not at all. Work may change things first and refuse
// later, as the throw brings the copy back and skips the write. It has to return something, since
// the result is held while the write is started; that is why some callers return a bare true.
// Returning doesn't mean that the change is on disk: IsKept tells that.
template <class Work> auto CashLedger::InOneStep(Work work) {
    const Books before = m_Books;
    try {
        if (!m_IsInOrder) throw CashRefusal{CashService::kOutOfOrder, "The books can't be opened"};
        const auto result = work();
        Write();
        return result;
    } catch (...) {
        m_Books = before;
        throw;
    }
}

void CashLedger::Write() {
    const auto change = std::make_shared<std::optional<bool>>();
    m_LastChange = change;
    // The text and the books are captured as they are now, so changes made while this is being
    // written don't get into it.
    m_Writing.Start([file = File(), text = Engine::FieldWriter::ToJson(
                                        m_Books)] { return Files::WriteKeepingOlder(file, Sealed(text)); },
                    [this, change, books = m_Books](bool isOnDisk) {
                        *change = isOnDisk;
                        if (isOnDisk) {
                            m_Kept = books;
                        } else {
                            // Back to what the disk has, or the player could go on spending money
                            // that is gone after the next start.
                            m_Books = m_Kept;
                            m_LastChange = Decided();
                            Engine::SaveTroubles::Report(Engine::SaveTrouble::NotWritten);
                        }
                    });
}

bool CashLedger::IsKept(const Change& change) {
    if (!IsDecided(change)) {
        // Waits for the writing and lets its outcome be taken in. A change still undecided after
        // that counts as not kept.
        m_Writing.Finish();
        Update();
    }
    return change->value_or(false);
}

CashLedger::Units CashLedger::ToUnits(double amount) {
    constexpr double kMost = 1e9;
    // Written as a negated range so that NaN is refused too, since it fails both comparisons. The
    // upper limit gives 1e13 units, far inside 64 bits. Rounding is to the nearest unit: 1.23456
    // becomes 12346.
    if (!(amount >= 0 && amount <= kMost)) throw CashRefusal{CashService::kUnknown, "Not an amount"};
    return std::llround(amount * kUnitsInOne);
}

// --- the account ---

OXUserInfo CashLedger::Account(const std::string& deviceId, const std::string& country) {
    if (m_Books.userId.empty()) InOneStep([&] { return m_Books.userId = NewUserId(); });
    return {m_Books.userId, deviceId, country, 0, m_Kept.wallets};
}

void CashLedger::LinkWallet(const std::string& kind) {
    if (std::ranges::count(m_Books.wallets, kind) > 0) return;
    InOneStep([&] {
        m_Books.wallets.push_back(kind);
        return true;
    });
}

void CashLedger::KeepText(const std::string& key, const std::string& value) {
    InOneStep([&] { return m_Books.texts[key] = value; });
}

// --- what there is ---

const CashRate& CashLedger::RateOf(int strategy) const {
    if (const CashRate* const rate = m_Rates.Find(strategy)) return *rate;
    throw CashRefusal{CashService::kUnknown, "No strategy " + std::to_string(strategy)};
}

OXStrategyConfig CashLedger::Offers(int strategy) const {
    OXStrategyConfig config;
    for (const char* asset : {kCash, kDiamond, kSign, kStars}) config.strategyAssetList.push_back({asset, 1});
    for (const char* mission :
         {"10001", "10002", "10003", "10004", "10005", "10006", "10007", "10008", "10009"})
        config.missionTaskList.push_back({mission});
    for (const CashTask& task : RateOf(strategy).tasks)
        config.withdrawTaskList.push_back({task.id, task.reward});
    return config;
}

std::vector<OXAssetStock> CashLedger::Balances() const {
    std::vector<OXAssetStock> stocks;
    for (const auto& [asset, units] : m_Kept.assets)
        stocks.push_back({asset, static_cast<double>(units) / kUnitsInOne});
    return stocks;
}

OXAssetsInfo CashLedger::Assets() const {
    OXAssetsInfo info{m_Kept.userId, Balances(), {}};
    for (const std::string& task : m_Kept.cashOuts) info.records.push_back({task});
    return info;
}

std::vector<OXPiggyBank> CashLedger::PiggyBanks(int strategy) const {
    const CashRate& rate = RateOf(strategy);
    return rate.piggyBank == 0 ? std::vector<OXPiggyBank>() : std::vector{PiggyBank(m_Kept, rate.piggyBank)};
}

OXPiggyBank CashLedger::PiggyBank(const Books& books, int id) {
    // Noon by the player's clock, as the game reads the day from there. Noon in UTC is tomorrow in New
    // Zealand.
    const int64_t ahead = (Clock::LocalTicks() - Clock::UtcTicks()) / (Clock::kTicksPerSecond / 1000);
    // At 13 hours ahead of UTC, noon is 12 - 13 = -1 hours from the start of the UTC day, so 23:00
    // on the day before. The player's clock reads that as noon of piggyDay. Day 0 means that the
    // bank was never begun.
    const int64_t updated = books.piggyDay == 0 ? 0 : books.piggyDay * kDayMS + kDayMS / 2 - ahead;
    return {id, static_cast<double>(books.piggy) / kUnitsInOne, updated};
}

OXMissionProgress CashLedger::Missions(const std::vector<std::string>& ids) const {
    if (ids.empty()) return {m_Kept.missionsDone};
    OXMissionProgress progress;
    for (const std::string& id : ids) {
        const auto done = m_Kept.missionsDone.find(id);
        progress.timesDone[id] = done == m_Kept.missionsDone.end() ? 0 : done->second;
    }
    return progress;
}

// --- missions ---

CashLedger::Units CashLedger::Pay(const char* asset, Units amount) {
    m_Books.assets[asset] += amount;
    return amount;
}

double CashLedger::Complete(int strategy, const std::string& mission, double amount, bool isRepeated) {
    const CashRate& rate = RateOf(strategy);
    const Units given = ToUnits(amount);
    // Answers with a rate and leaves the books alone, so it isn't counted or written.
    if (mission == "10008") return m_Rates.diamondsPerEcpm;
    const Units paid = InOneStep([&]() -> Units {
        // Counted before it is known whether the mission can be paid. A refusal further down
        // throws, and InOneStep takes the count back.
        ++m_Books.missionsDone[mission];
        if (mission == "10001") return PayLevels(rate, isRepeated);
        if (mission == "10002") return DoubleReward(given);
        if (mission == "10003") return Pay(kCash, ToUnits(m_Rates.box * rate.unit));
        if (mission == "10005") return SignIn();
        if (mission == "10006") return Pay(kCash, ToUnits(m_Rates.ad * rate.unit));
        if (mission == "10009") return Pay(kDiamond, given);
        if (mission == "10004") PassLevel(static_cast<int>(amount));
        else if (mission == "10007") FillPiggyBank(ToUnits(amount * m_Rates.piggyDiamondsPerEcpm));
        else throw CashRefusal{CashService::kUnknown, "No mission " + mission};
        return 0;
    });
    return static_cast<double>(paid) / kUnitsInOne;
}

void CashLedger::PassLevel(int level) {
    if (level <= m_Books.passedLevel) return;
    // The exchange hands back the old level: going from 3 to 5 pays for 2 levels. Telling the same
    // level again is stopped above.
    const int levels = level - std::exchange(m_Books.passedLevel, level);
    Pay(kStars, ToUnits(levels));
    FillPiggyBank(levels * ToUnits(m_Rates.piggyDiamondsPerLevel));
}

// Also those whose reward was never asked for, as the game ended before it could be shown.
CashLedger::Units CashLedger::PayLevels(const CashRate& rate, bool isRepeated) {
    if (m_Books.paidLevel >= m_Books.passedLevel) {
        // Asking again gets the last reward as an answer, without a second payment.
        if (isRepeated) return m_Books.levelReward;
        throw CashRefusal{CashService::kUnknown, "No level to pay for"};
    }
    Units reward = 0;
    // With level 3 paid and level 5 passed, this adds up the rewards of 4 and 5. Each is rounded
    // to units by itself.
    while (m_Books.paidLevel < m_Books.passedLevel)
        reward += ToUnits(m_Rates.ForLevel(++m_Books.paidLevel) * rate.unit);
    m_Books.levelReward = reward;
    // The new reward may be doubled once, whatever happened to the one before.
    m_Books.isRewardDoubled = false;
    return Pay(kCash, reward);
}

CashLedger::Units CashLedger::DoubleReward(Units wanted) {
    const Units reward = std::min(wanted, m_Books.levelReward);
    // The order matters: a reward of 0 must not use up the one doubling. A repeated request is
    // answered with the amount but pays nothing more. The minimum above keeps the extra at the
    // level reward, even if more was wanted.
    if (reward > 0 && !std::exchange(m_Books.isRewardDoubled, true)) Pay(kCash, reward);
    return reward;
}

CashLedger::Units CashLedger::SignIn() {
    if (m_Books.signInDay == Today()) throw CashRefusal{CashService::kDoneToday, "Signed in today"};
    m_Books.signInDay = Today();
    return Pay(kSign, ToUnits(1));
}

// --- taking it out ---

void CashLedger::CashOut(int strategy, const std::string& id) {
    const CashRate& rate = RateOf(strategy);
    const auto task = std::ranges::find(rate.tasks, id, &CashTask::id);
    if (task == rate.tasks.end()) throw CashRefusal{CashService::kUnknown, "No task " + id};
    InOneStep([&] {
        // Negative `times` means no limit, and 0 counts as 1. With 3, the fourth cash-out is
        // refused, as cashOuts holds the id once for each.
        if (task->times >= 0 && std::ranges::count(m_Books.cashOuts, id) >= std::max(task->times, 1))
            throw CashRefusal{CashService::kUsedUp, "Cashed out already"};
        Units& balance = m_Books.assets[task->asset];
        const Units price = ToUnits(task->price);
        if (balance < price) throw CashRefusal{CashService::kNotEnough, "Not enough " + task->asset};
        balance -= price;
        m_Books.cashOuts.push_back(id);
        return true;
    });
}

void CashLedger::FillPiggyBank(Units diamonds) {
    if (diamonds == 0) return;
    m_Books.piggy += diamonds;
    // The day is set by the first diamonds; later ones don't move it, or playing daily would put
    // off the emptying.
    if (m_Books.piggyDay == 0) m_Books.piggyDay = Today();
}

void CashLedger::EmptyPiggyBank(int strategy, int id) {
    // 0 marks a strategy without a piggy bank, so an id of 0 must not match it.
    if (id == 0 || RateOf(strategy).piggyBank != id)
        throw CashRefusal{CashService::kUnknown, "No piggy bank " + std::to_string(id)};
    InOneStep([&] {
        if (!PiggyBank(m_Books, id).CanBeEmptied())
            throw CashRefusal{CashService::kDoneToday, "Not before tomorrow"};
        // Begins the wait anew from today, also for diamonds that come in later the same day.
        m_Books.piggyDay = Today();
        return Pay(kDiamond, std::exchange(m_Books.piggy, 0));
    });
}

} // namespace Outside

#include <gtest/gtest.h>

#include "engine/files/Files.h"
#include "foundation/Json.h"
#include "foundation/Log.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/text/LanguageEnv.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/text/ServerWords.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "qel/rules/PaymentRules.h"
#include "qel/rules/ResultCode.h"
#include "qel/rules/StringChecker.h"
#include "qel/utils/ShownDate.h"
#include "tests/engine/TemporaryFolder.h"

TEST(TextTemplate, FillsInPassesAndByFormatters) {
  TextTemplate text("<font face='${fontName}'>${name}: ${double:Damage} ${</font>");
  Value formatters = Value::map({{"double", Value::Function([](const Value& v) { return Value(2 * v.asInt()); })}});
  std::string half = text.stringify(Value::map({{"name", "Ann ${fontName}"}, {"Damage", 21}}), formatters);
  EXPECT_EQ(half, "<font face='${fontName}'>Ann ${fontName}: 42 ${</font>");
  EXPECT_EQ(TextTemplate("${a}${b}").stringify(Value::map({{"a", 0}}), Value::map({{"b", "x"}})), "0x");
}

TEST(TextTemplate, CountsOneInTheSingular) {
  const TextTemplate text("Draw <b>${n}</b> times: ${n} more heroes in ${n} days. Floor ${n} opens");
  EXPECT_EQ(text.stringify(Value::map({{"n", 1}})), "Draw <b>1</b> time: 1 more hero in 1 day. Floor 1 opens");
  EXPECT_EQ(text.stringify(Value::map({{"n", 11}})), "Draw <b>11</b> times: 11 more heroes in 11 days. Floor 11 opens");
}

TEST(Strings, AMissingTextIsEmptyAndLoggedOnce) {
  std::string log;
  setLogSink([&](LogLevel, std::string_view line) { log += line; });
  EXPECT_EQ(Strings::get("NoSuch_Text"), "");
  EXPECT_EQ(Strings::get("NoSuch_Text"), "");
  setLogSink({});
  EXPECT_EQ(log, "no text \"NoSuch_Text\"; add it to data/texts/");
  EXPECT_EQ(Strings::get("Common_OK"), "OK");
  EXPECT_NE(Strings::find(GS_TIMEOUT), "");
  EXPECT_NE(Strings::find(123456).find("123456"), std::string::npos);
}

// Sets the language to Japanese, with these texts.
class TranslationTest : public testing::Test {
 protected:
  TranslationTest() {
    Files::write("languages/JA.txt",
                 "Common_OK\tよし\nDate_Day\t%m/%d\nDate_List\t%Y/%m/"
                 "%d\nMail_Days\tあと${day}日\\nです\nNativeCurrency\t${price}円\n"
                 "Phrase_About\t${before}：${next}\nPhrase_List\t${before}、${next}\n"
                 "TownAnnouncement_Title\tようこそ\nTownFirst_Amber\t琥珀の\nTownLast_Badger\tアナグマ\n"
                 "TownNews_5_Title\t操作\nTownSlogan_10\t「頂上」で会おう。\n");
    LanguageEnv::setCurrentLanguage(LanguageEnum::JA);
    setLogSink([this](LogLevel, std::string_view line) { log.append(line).append("\n"); });
  }
  ~TranslationTest() override {
    setLogSink({});
    LanguageEnv::setCurrentLanguage(LanguageEnv::kDefaultLanguage);
  }

  TemporaryFolder folder;
  std::string log;
};

TEST_F(TranslationTest, EnglishStandsInForWhatIsMissingAndTheLogSaysSoOnce) {
  EXPECT_EQ(Strings::get("Common_OK"), "よし");
  EXPECT_EQ(Strings::get("Mail_Days", {{"day", 3}}), "あと3日\nです");
  EXPECT_EQ(Strings::get("TownSlogan_10"), "「頂上」で会おう。") << "the file's last line must be read too";
  EXPECT_EQ(log, "");
  EXPECT_EQ(Strings::get("Common_Cancel"), "Cancel");
  EXPECT_EQ(Strings::get("Common_Cancel"), "Cancel");
  EXPECT_EQ(log, "\"Common_Cancel\" has no text in JA yet: English stands in for it\n");
}

TEST_F(TranslationTest, WordsStandTogetherAsReadersWriteThem) {
  const auto describe = [] { return Phrases::about("1", Phrases::list(Phrases::list("", "2"), "3")); };
  EXPECT_EQ(describe(), "1：2、3");
  LanguageEnv::setCurrentLanguage(LanguageEnv::kDefaultLanguage);
  EXPECT_EQ(describe(), "1: 2, 3");
}

TEST_F(TranslationTest, PricesAndDatesAreWrittenAsReadersDo) {
  constexpr int64_t kEvening = 1797762615;
  EXPECT_EQ(PayOffSystem::formatPrice(1220), "1,220円");
  EXPECT_EQ(describeDateAndTime(kEvening), "2026/12/20 18:30");
  EXPECT_EQ(describeDayAndTime(kEvening), "12/20 18:30");
  LanguageEnv::setCurrentLanguage(LanguageEnv::kDefaultLanguage);
  EXPECT_EQ(PayOffSystem::formatPrice(1234567.5), "USD 1,234,567.50");
  EXPECT_EQ(PayOffSystem::formatPrice(999), "USD 999");
  EXPECT_EQ(describeDateAndTime(kEvening), "2026-12-20 18:30");
  EXPECT_EQ(describeDayAndTime(kEvening), "20 Dec 18:30");
}

TEST_F(TranslationTest, ThePurseAgreesWithEachPrice) {
  for (const auto& [id, pay] : ConfigReader::getDataTable("Pay").entries()) {
    const int64_t cents = PaymentRules::getCents(pay);
    EXPECT_GE(PayOffSystem::toLocalMoney(cents), PayOffSystem::getLocalPrice(id))
        << "what a price takes from the purse must be enough for " << id;
    EXPECT_LT(PayOffSystem::toLocalMoney(cents - 1), PayOffSystem::getLocalPrice(id))
        << "one cent less must be too little for " << id;
  }
  EXPECT_EQ(PayOffSystem::toLocalMoney(500), 610) << "the amount must be given in whole yen";
}

TEST_F(TranslationTest, TheTownSpeaksTheReadersLanguage) {
  const Value heard = ServerWords::read(
      R"({"Keys": "Keys", "nickname": "AmberBadger", "said": "AmberBadger wins",
          "mailConfigId": "Welcome", "letter": "{\"id\": \"Welcome\"}",
          "battle": "{\"name\": \"AmberBadger\", \"slogan\": \"See you at the top.\"}"})");
  EXPECT_EQ(heard["mailConfigId"].text(), "Welcome") << "this id must stay as it is, since it finds the letter's texts";
  EXPECT_EQ(parseJson(heard["letter"].text())["id"].text(), "Welcome");
  EXPECT_EQ(heard["Keys"].text(), "操作");
  EXPECT_EQ(heard["nickname"].text(), "琥珀のアナグマ");
  EXPECT_EQ(heard["said"].text(), "AmberBadger wins");
  EXPECT_EQ(parseJson(heard["battle"].text())["name"].text(), "琥珀のアナグマ");
  EXPECT_EQ(parseJson(heard["battle"].text())["slogan"].text(), "「頂上」で会おう。");
  EXPECT_EQ(parseJson(ServerWords::write(heard))["nickname"].text(), "AmberBadger")
      << "the server must get the name that it knows";
}

TEST(LanguageEnv, TheChosenLanguageOutlivesTheGame) {
  TemporaryFolder folder;
  LanguageEnv::setCurrentLanguage(LanguageEnum::JA);
  UserDefaults::flush();
  UserDefaults::reload();
  EXPECT_EQ(UserDefaults::getInt("LangEnum"), 4);
  LanguageEnv::setCurrentLanguage(LanguageEnv::kDefaultLanguage);
}

TEST(GameConfigs, WhatIsOffIsOff) {
  for (Value off : {Value(), Value(false), Value(0), Value(""), Value("0"), Value("false")}) {
    GameConfigs::set("closeArena", off);
    EXPECT_FALSE(GameConfigs::isOn("closeArena")) << off.asText();
  }
  GameConfigs::set("closeArena", "1");
  EXPECT_TRUE(GameConfigs::isOn("closeArena"));
  GameConfigs::clear();
}

TEST(StringChecker, FindsWordsInAnyCaseAndNamesThatDontShow) {
  StringChecker::Checked checked = StringChecker::checkString("  The ADMIN\u3000");
  EXPECT_EQ(checked.result, StringCheckResult::HasForbiddenWord);
  EXPECT_EQ(checked.text, "The *****");
  EXPECT_EQ(StringChecker::checkString("勇者").result, StringCheckResult::Normal);
  EXPECT_TRUE(StringChecker::isAllofCharForbidden(" \t\u3000"));
  EXPECT_FALSE(StringChecker::isAllofCharForbidden("。"));
}

TEST(StringChecker, ANameShowsAllThatItHas) {
  const std::pair<const char*, NameProblem> kNames[] = {
      {"Moon", NameProblem::kNone},
      {"月の光", NameProblem::kNone},
      {"", NameProblem::kEmpty},
      {"Moon ", NameProblem::kHiddenLetter},
      {"Moon\u200B", NameProblem::kHiddenLetter},
      {"Mo\u00ADon", NameProblem::kHiddenLetter},
      {"\u3164", NameProblem::kHiddenLetter},
      {"\u202EnooM", NameProblem::kHiddenLetter},
      {"Moon\U000E0061", NameProblem::kHiddenLetter},
      {"admin", NameProblem::kForbiddenWord},
  };
  for (const auto& [name, problem] : kNames) EXPECT_EQ(StringChecker::checkName(name), problem) << name;
}

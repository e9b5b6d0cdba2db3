#include <gtest/gtest.h>

#include "engine/widgets/Widgets.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/assets/style/TextEffects.h"
#include "tests/engine/StageTest.h"

namespace {

struct LookupCase {
  const char* name;
  std::string found, expected;
};

class LookupTest : public testing::TestWithParam<LookupCase> {};

}  // namespace

TEST_P(LookupTest, GivesTheNameOfTheTable) { EXPECT_EQ(GetParam().found, GetParam().expected); }

using std::string;
INSTANTIATE_TEST_SUITE_P(
    PictureNames, LookupTest,
    testing::Values(LookupCase{"ItemFrame", string(GameStyle::getItemRectFile(7)), "itemrect_sp.png"},
                    LookupCase{"ItemFrameOutside", string(GameStyle::getItemRectFile(8)), ""},
                    LookupCase{"HeroStep", string(GameStyle::getQualityFrameIconPathFile(33)), "bg_k_lan_3.png"},
                    LookupCase{"HeroStepOutside", string(GameStyle::getQualityFrameIconPathFile(34)), ""},
                    LookupCase{"HeroStepTooLow", string(GameStyle::getQualityFrameIconPathFile(3)), ""},
                    LookupCase{"HeroColour", string(GameStyle::getQualityOnlyColorFrameIconPathFile(56)),
                               "bg_k_cheng_0.png"},
                    LookupCase{"HeroRed", string(GameStyle::getQualityOnlyColorFrameIconPathFile(60)), "bg_hong_1.png"},
                    LookupCase{"RarityOutside", string(GameStyle::getHeroRarePicName(16)), "ck_R11.png"},
                    LookupCase{"KidRarity", GameStyle::getKidRarePicName(), "kid_rarity_11.png"},
                    LookupCase{"RankThree", GameStyle::getRankCellBgImgName(3), "img_rank_tiaomu_3.png"},
                    LookupCase{"RankFour", GameStyle::getRankCellBgImgName(4), "img_rank_tiaomu_wanjia.png"},
                    LookupCase{"RankBelowOne", GameStyle::getRankCellBgImgName(0), "img_rank_tiaomu_wanjia.png"},
                    LookupCase{"CircleWithoutRole", string(GameStyle::getHeroCircleAnimName("", true)),
                               "tank2_gongfangjiguangquan"},
                    LookupCase{"SkillFrameOfNoRole", string(GameStyle::getBattleSkillPath("HEALER")),
                               "asset/skill/img_SK_yellow.png"},
                    LookupCase{"SignetOutside", GameStyle::getSignetTypeIconPath(7).icon, "bg_yinji_yinjibg01.png"},
                    LookupCase{"Sect", string(GameStyle::getAutoChessSectIconPic("SECT8")), "img_StageSp_she.png"},
                    LookupCase{"SectOutside", string(GameStyle::getAutoChessSectIconPic("SECT9")), ""},
                    LookupCase{"BlackInTexts", string(GameStyle::getHexadecimalColor(7)), "000000"},
                    LookupCase{"RareColour", string(GameStyle::getHeroRareColor(13)), "#ffa030"},
                    LookupCase{"ColourBack", GameStyle::c3bToHtmlColor(GameStyle::stringToColor("#25afff")), "#25afff"},
                    LookupCase{"TypedTextStaysPlain", GameStyle::escapeMarkup("<b>'n' & \"x\""),
                               "&lt;b&gt;&apos;n&apos; &amp; &quot;x&quot;"}),
    [](const auto& info) { return std::string(info.param.name); });

TEST(Colors, ThoseOutsideTheTableHaveTheirOwnFallbacks) {
  EXPECT_EQ(GameStyle::getColor(0), (Color{223, 234, 255}));
  EXPECT_EQ(GameStyle::getColor(ColorType::kBlock), (Color{240, 187, 255}));
  EXPECT_EQ(GameStyle::getGarageKitSkillNameColor(8), (Color{255, 255, 255}));
  EXPECT_EQ(GameStyle::getFontColorBySchoolId("School_9"), (Color{209, 125, 144}));
  EXPECT_EQ(GameStyle::stringToColor("25afff99", 128), (Color{37, 175, 255, 128}));
}

TEST(Fonts, FollowTheLanguage) {
  GameStyle::loadFonts("JA");
  EXPECT_EQ(DEFAULT_TTF_FONT, "asset/font/HarmonyOS_Sans_SC_Bold.ttf");
  EXPECT_EQ(FZDHJIAN_TTF_FONT, "asset/font/HarmonyOS_Sans_SC_Regular.ttf");
  GameStyle::loadFonts("FR");
  EXPECT_EQ(ALI_TTF_FONT, "asset/font/FZdahei.ttf");
}

class TextEffectsTest : public StageTest {
 protected:
  // A caption at the lower left corner of a node of 200 x 100.
  Text* caption = nullptr;
  TextEffectsTest() {
    Ref<Node> button = add({0, 0}, {200, 100});
    auto text = make<Text>("Go", 20);
    caption = text.get();
    button->addChild(text);
  }
};

TEST_F(TextEffectsTest, ButtonCaptionsTakeSizeFontAndPlaceFromTheirOptions) {
  GameStyle::setYellowBtnTextEffect(caption);
  EXPECT_EQ(caption->getFontSize(), 24);
  EXPECT_EQ(caption->getFont(), "secondary");
  EXPECT_EQ(caption->getPosition(), Vec2());
  GameStyle::setYellowBtnTextEffect(caption, {.fontName = "primary", .isBig = true, .autoSize = true});
  EXPECT_EQ(caption->getFontSize(), 36);
  EXPECT_EQ(caption->getFont(), "primary");
  EXPECT_EQ(caption->getPosition(), (Vec2{99, 49}));
  GameStyle::setBlueBtnTextEffect(caption, {.fontSize = 28, .fontName = "primary", .isBig = true});
  EXPECT_EQ(caption->getFontSize(), 28);
  EXPECT_EQ(caption->getFont(), "secondary");
  GameStyle::setNewButtonTextEffect(caption);
  EXPECT_EQ(caption->getPosition(), (Vec2{96, 52}));
}

TEST_F(TextEffectsTest, QualityNamesChooseBetweenLetterColourAndTint) {
  GameStyle::setQualityTextEffect(caption, 3);
  EXPECT_EQ(caption->getLook().color, (Color{120, 195, 255}));
  EXPECT_EQ(caption->getColor(), Color());
  GameStyle::setQualityText(caption, 9);
  EXPECT_EQ(caption->getColor(), (Color{255, 42, 28}));
  EXPECT_EQ(caption->getLook().color, (Color{120, 195, 255}));
}

TEST_F(TextEffectsTest, EveryStyleForLayoutsWorksOnLabelsAndButtons) {
  EXPECT_TRUE(GameStyle::applyTextStyle(*caption, "title"));
  EXPECT_EQ(caption->getLook().gradient->bottom, (Color{247, 230, 87}));
  Button button;
  EXPECT_TRUE(GameStyle::applyTextStyle(button, "yellowBtn"));
  EXPECT_TRUE(button.getTitle()->getLook().gradient);
  EXPECT_FALSE(GameStyle::applyTextStyle(*caption, "titel"));
}

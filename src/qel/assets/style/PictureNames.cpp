/*
 * Turns qualities, rarities, roles, sects and levels into the names of pictures and clips. Many
 * functions read a fixed table through `pick`, which gives "" outside it, or `pickOrFirst`, which
 * falls back to the first entry; `numbered` and `orFirst` do the same for names with a number in
 * them. Roles and sects are looked up by their text in tables of their own. A returned
 * `string_view` is empty or points at a literal, which lives as long as the program, while the
 * other functions build new strings. Nothing here loads a picture or keeps any state.
 */
#include "qel/assets/style/PictureNames.h"

#include <iterator>

#include "foundation/Format.h"

namespace GameStyle {
namespace {

using std::string_view;

// Returns the entry for a number that counts from `first`, or "" outside the table.
template <size_t N>
string_view pick(const string_view (&names)[N], int number, int first = 1) {
  // A number below `first` gives a negative difference, which turns into a huge `size_t`, so the
  // one comparison below rejects both ends. With `first` 1, number 0 gives the largest `size_t`
  // and number 3 gives index 2.
  size_t index = static_cast<size_t>(number - first);
  return index < N ? names[index] : string_view();
}

template <size_t N>
string_view pickOrFirst(const string_view (&names)[N], int number, int first = 1) {
  string_view found = pick(names, number, first);
  return found.empty() ? names[0] : found;
}

// Puts the number into the text from 1 to `last` and gives "" otherwise, so no name beyond the
// last picture is ever made.
std::string numbered(FormatPattern<int> text, int number, int last) {
  return number >= 1 && number <= last ? StringFormat(text, number) : std::string();
}

int orFirst(int number, int last) { return number >= 1 && number <= last ? number : 1; }

// The row is the colour and the column the step, both from 0. Shorter rows are filled up with
// empty views, so a step that a colour lacks reads as "". Seven columns are what the longest row
// needs.
constexpr string_view kStepFrames[][7] = {
    {"bg_k_bai_0.png"},
    {"bg_k_lv_0.png", "bg_k_lv_1.png", "bg_k_lv_2.png"},
    {"bg_k_lan_0.png", "bg_k_lan_1.png", "bg_k_lan_2.png", "bg_k_lan_3.png"},
    {"bg_k_zi_0.png", "bg_k_zi_1.png", "bg_k_zi_2.png", "bg_k_zi_3.png", "bg_k_zi_4.png"},
    {"bg_k_cheng_0.png", "bg_k_cheng_1.png", "bg_k_cheng_2.png", "bg_k_cheng_3.png", "bg_k_cheng_4.png",
     "bg_k_cheng_5.png", "bg_k_cheng_6.png"},
    {"bg_hong_1.png"},
};

struct Role {
  string_view type, picture, circle, mirroredCircle, title, skillFrame;
};
// The tank must stay first, as `getBattleSkillPath` takes its fallback from `kRoles[0]`.
constexpr Role kRoles[] = {
    {HeroType::kTank, "asset/ui/common/img_common_hero_type_TANK.png", "tank_gongfangjiguangquan",
     "tank2_gongfangjiguangquan", "img_xunlian_fang.png", "asset/skill/img_SK_yellow.png"},
    {HeroType::kDPS, "asset/ui/common/img_common_hero_type_DPS.png", "dps_gongfangjiguangquan",
     "dps2_gongfangjiguangquan", "img_xunlian_gong.png", "asset/skill/img_SK_red.png"},
    {HeroType::kGank, "asset/ui/common/img_common_hero_type_GANK.png", "gank_gongfangjiguangquan",
     "gank2_gongfangjiguangquan", "img_xunlian_ji.png", "asset/skill/img_SK_blue.png"},
};

const Role& findRole(string_view type) {
  // Static, because the function returns a reference to it. All its fields are empty, and
  // `getBattleSkillPath` recognises an unknown role by that.
  static constexpr Role kNone{};
  for (const Role& role : kRoles)
    if (role.type == type) return role;
  return kNone;
}

struct Sect {
  string_view icon, clip;
};
constexpr Sect kSects[] = {
    {"img_StageSp_huo.png", "huo_liupai"},   {"img_StageSp_ji1.png", "ji1_liupai"},
    {"img_StageSp_xue.png", "xue_liupai"},   {"img_StageSp_neng.png", "neng_liupai"},
    {"img_StageSp_yin.png", "yin_liupai"},   {"img_StageSp_ji.png", "ji_liupai"},
    {"img_StageSp_gang.png", "gang_liupai"}, {"img_StageSp_she.png", "she_liupai"},
};

Sect findSect(string_view key) {
  // The length is fixed at 5, so the last character is the single one after "SECT". "SECT3" gives
  // '3' - '1' = 2, the third entry. "SECT0" wraps round to a huge index and "SECT9" gives 8, and
  // both return an empty `Sect`.
  if (key.size() != 5 || !key.starts_with("SECT")) return {};
  size_t index = static_cast<size_t>(key.back() - '1');
  return index < std::size(kSects) ? kSects[index] : Sect{};
}

}  // namespace

string_view getItemBottomFile(int quality) {
  static constexpr string_view kNames[] = {"itembg_bai.png",   "itembg_lv.png",   "itembg_lan.png", "itembg_zi.png",
                                           "itembg_cheng.png", "itembg_hong.png", "itembg_hong.png"};
  return pick(kNames, quality);
}

string_view getItemRectFile(int quality) {
  static constexpr string_view kNames[] = {"itemrect_bai.png", "itemrect_lv.png",    "itemrect_lan.png",
                                           "itemrect_zi.png",  "itemrect_cheng.png", "itemrect_hong.png",
                                           "itemrect_sp.png"};
  return pick(kNames, quality);
}

std::vector<std::string> getCommonPictures() {
  std::vector<std::string> names;
  for (const char* name :
       {"bg_popup", "bg_light", "bg_title_blue", "bg_inner", "bg_cell", "bg_topbar", "bg_band", "btn_close", "btn_back",
        "btn_yellow_big", "btn_yellow", "btn_yellow_small", "btn_blue_big", "btn_blue", "btn_blue_small"})
    names.push_back("asset/ui/common/" + std::string(name) + ".png");
  // All three tables have seven entries, so no empty name gets in. The list holds one name twice,
  // as item qualities 6 and 7 share a background.
  for (int quality = 1; quality <= 7; ++quality)
    for (string_view name : {getItemBottomFile(quality), getItemRectFile(quality), getHeroBottomFile(quality)})
      names.emplace_back(name);
  for (int rarity = 11; rarity <= 15; ++rarity) names.emplace_back(getHeroRarePicName(rarity));
  for (string_view type : {HeroType::kDPS, HeroType::kGank, HeroType::kTank})
    names.emplace_back(getHeroTypePicName(type));
  // The lights around icons and rewards.
  for (const char* part : {"border", "glow", "ray", "ribbon", "star"})
    names.push_back(StringFormat("asset/anim/parts/{}.svg", part));
  return names;
}

string_view getItemDebrisBorderFile(int quality) {
  static constexpr string_view kNames[] = {"suipiankuang_lan.png", "suipiankuang_lan.png",   "suipiankuang_lan.png",
                                           "suipiankuang_zi.png",  "suipiankuang_cheng.png", "suipiankuang_hong.png",
                                           "suipiankuang_cai.png"};
  return pick(kNames, quality);
}

string_view getHeroBottomFile(int quality) {
  static constexpr string_view kNames[] = {"bg_bai.png",   "bg_lv.png",   "bg_lan.png", "bg_zi.png",
                                           "bg_cheng.png", "bg_hong.png", "bg_sp.png"};
  return pick(kNames, quality);
}

std::string getHomeHeroBottomFile(int quality) {
  return numbered("asset/heros/herorect/heroHomeRect/img_home_quality_in{}.png", quality, 6);
}

std::string getHeroQuaRectFile(int quality) {
  return numbered("asset/heros/herorect/heroHomeRect/img_home_quality_out{}.png", quality, 6);
}

string_view getSchoolLmprintStrengthBg(int quality) {
  static constexpr string_view kNames[] = {"bg_lpyj_qh_pinzhikuang_bai.png", "bg_lpyj_qh_pinzhikuang_lv.png",
                                           "bg_lpyj_qh_pinzhikuang_lan.png", "bg_lpyj_qh_pinzhikuang_zi.png",
                                           "bg_lpyj_qh_pinzhikuang_huang.png"};
  return pickOrFirst(kNames, quality);
}

string_view getQualityFrameIconPathFile(int qualityCode) {
  // Code 33 gives row 2 and step 3, "bg_k_lan_3.png". Code 17 is refused because step 7 is past
  // the columns, and code 11 reads an empty entry of row 0.
  size_t color = static_cast<size_t>(qualityCode / 10 - 1), step = static_cast<size_t>(qualityCode % 10);
  if (qualityCode < 10 || color >= std::size(kStepFrames) || step >= std::size(kStepFrames[0])) return {};
  return kStepFrames[color][step];
}

string_view getQualityOnlyColorFrameIconPathFile(int qualityCode) {
  // Checks the full code first, so a step that has no picture gives "" even if its colour has one:
  // 11 gives "" although 10 has a picture. For 33 the division and multiplication give 30, the
  // frame without a step.
  return getQualityFrameIconPathFile(qualityCode).empty() ? string_view()
                                                          : getQualityFrameIconPathFile(qualityCode / 10 * 10);
}

string_view getHeroRarePicName(int rarity) {
  static constexpr string_view kNames[] = {"ck_R11.png", "ck_SR12.png", "ck_SR13.png", "ck_SR14.png", "ck_SR15.png"};
  return pickOrFirst(kNames, rarity, 11);
}

std::string getHeroRecruitRarePicPath(int rarity) {
  static constexpr string_view kNames[] = {"bg_R.png", "bg_SR.png", "bg_SR_plus.png", "bg_SSR.png", "bg_SSR.png"};
  return "asset/ui/heroRecruit/" + std::string(pickOrFirst(kNames, rarity, 11));
}

std::string getKidRarePicName(int rarity) { return StringFormat("kid_rarity_{}.png", rarity); }

string_view getHeroRareAnimaName(int rarity) {
  switch (rarity) {
    case 11:
    case 12: return {};
    case 14: return "ur_pinzhitubiao";
    case 15: return "sp_pinzhitubiao";
    default: return "ssr_pinzhitubiao";
  }
}

string_view getHeroTypePicName(string_view heroType) { return findRole(heroType).picture; }

string_view getHeroCircleAnimName(string_view heroType, bool isMirrored) {
  // Only an empty role becomes the tank. An unknown one finds no entry and gives "".
  const Role& role = findRole(heroType.empty() ? HeroType::kTank : heroType);
  return isMirrored ? role.mirroredCircle : role.circle;
}

string_view getHeroTypeTitlePath(string_view heroType) { return findRole(heroType).title; }

string_view getBattleSkillPath(string_view heroType) {
  const Role& role = findRole(heroType);
  return role.type.empty() ? kRoles[0].skillFrame : role.skillFrame;
}

string_view getHeroChessBottomFile(int quality) {
  // These qualities start one colour higher than a hero's: 1 takes the background of quality 2,
  // and 4 that of quality 5.
  return quality >= 1 && quality <= 4 ? getHeroBottomFile(quality + 1) : string_view();
}

string_view heroChessQualityOnlyColorPath(int quality) {
  // The rows count from 0, so quality 1 lands on the second row without adding one. This is the
  // same shift of colour as in `getHeroChessBottomFile`.
  return quality >= 1 && quality <= 4 ? kStepFrames[quality][0] : string_view();
}

namespace {
// Parts of file names, not whole ones. Here quality 1 is the first colour, without the shift of
// the two functions above.
constexpr string_view kCardColors[] = {"white", "green", "blue", "purple", "yellow"};
}

AutoChessCardPic getAutoChessCardPic(int quality) {
  string_view color = pick(kCardColors, quality);
  // An unknown quality leaves all three names empty, even `qualityBg`, which is the same for every
  // known one.
  if (color.empty()) return {};
  return {StringFormat("img_collection_{}_bt.png", color), StringFormat("img_collection_{}_frame.png", color),
          "bg_zhanlitiao_zi.png"};
}

std::string getAutoChessCardFrameImg(int quality) {
  string_view color = pick(kCardColors, quality);
  return color.empty() ? std::string() : StringFormat("bg_zhanpai_{}.png", color);
}

string_view getAutoChessSectIconPic(string_view sect) { return findSect(sect).icon; }
string_view getAutoChessSectAnim(string_view sect) { return findSect(sect).clip; }

SignetTypeIcon getSignetTypeIconPath(int type) {
  int number = orFirst(type, 6);
  return {StringFormat("img_yinji_plus0{}.png", number), StringFormat("bg_yinji_yinjibg0{}.png", number)};
}

std::string getSignetResonanceBottomPath(int level) {
  return StringFormat("asset/ui/signet/bg_yinji_kuang0{}.png", orFirst(level, 3));
}

std::string getRelationPic(int level) { return numbered("asset/ui/herorelation/img_suming_0{}.png", level, 3); }

std::string getRankCellBgImgName(int rank) {
  return rank >= 1 && rank <= 3 ? StringFormat("img_rank_tiaomu_{}.png", rank) : "img_rank_tiaomu_wanjia.png";
}

std::string getNewbieBookThumImgFile(string_view name) { return "asset/lang_newbieBook/" + std::string(name); }

string_view getMissingImage() { return "asset/iconRect/missing.png"; }

ItemAnim getItemAnimName(int index) {
  // Clips without a scale and an offset take the defaults of `ItemAnim`. So does the result for a
  // number outside the table, whose clip is "".
  static constexpr ItemAnim kClips[] = {
      {"diji_pinzhikuang", 1, {2, -2}},
      {"gaoji_pinzhikuang", 1, {-2, 23}},
      {"texiao_huodongtongyongkuang", 0.83f, {0, 2.5f}},
      {"bigani_zhizunlibao"},
      {"smallani_zhizunlibao"},
      {"suipian_pinzhikuang", 1, {-2, 23}},
  };
  return index >= 1 && index <= static_cast<int>(std::size(kClips)) ? kClips[index - 1] : ItemAnim{};
}

}  // namespace GameStyle

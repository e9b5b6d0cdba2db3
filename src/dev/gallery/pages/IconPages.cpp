/*
 * Fills three gallery pages with icons, cards and item tips, built from small records written in
 * the code. A record is made as a Value or parsed from JSON, a factory turns it into a widget, and
 * the page places that widget in the current row. Widgets that need a special state mostly get it
 * between the factory and the page. The rows appear in the order of the calls, since beginRow
 * decides where the following pieces go.
 */
#include "dev/gallery/Gallery.h"
#include "foundation/Json.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/AutoChessCard.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/base/systems/RewardSystem.h"

namespace {

void putThings(Gallery& page) {
  page.beginRow("Items by quality, fragments, a frame, a skin, a signet; hold one to see its tip");
  for (const char* id :
       {"IM_Bandage", "IM_ExpDrug1", "IM_ExpDrug2", "IM_ExpDrug3", "IM_Medal", "IM_DragonScroll", "IM_StarStone",
        "IF_H001", "IF_H002", "Frame2", "Skin_H003_1", "Signet_Attack", "NoSuchThing"}) {
    Value info = Value::map({{"id", id}, {"amount", 120}});
    // The same record makes the icon and feeds its touch handler, so the tip speaks of the same id
    // and amount as the icon.
    Ref<IconWidget> icon = IconFactory::createIcon(info);
    IconFactory::bindTouchHander(icon.get(), &page, info, {.needDelay = true});
    page.put(icon);
  }
  page.beginRow("Equipment");
  for (const char* equipment :
       {R"({"id":"E001"})", R"({"id":"E002","level":12,"star":1})", R"({"id":"E003","level":30,"star":2})",
        R"({"id":"E004","level":60,"star":3})", R"({"id":"E005","level":99,"star":5})"})
    page.put(IconFactory::createEquipIcon(parseJson(equipment)));
  // An empty slot has no record to read, so it has a factory method without arguments.
  page.put(IconFactory::createEmptyEquipIcon());
}

// The records carry different sets of fields: the first hero has just an id and a level, while the
// fourth adds star, dyeStar, quality, page and innerAttrFull. Together they show what the icon
// does with fields that are left out.
void putPeople(Gallery& page) {
  page.beginRow("Heroes and players");
  for (const char* hero :
       {R"({"id":"H001","level":1})", R"({"id":"H002","level":20,"star":2,"quality":32})",
        R"({"id":"H003","level":40,"star":3,"quality":43,"page":2})",
        R"({"id":"H004","level":60,"star":4,"dyeStar":2,"quality":54,"page":4,"innerAttrFull":true})",
        R"({"id":"H009","level":120,"star":7,"quality":60})"})
    page.put(IconFactory::createHeroIcon(parseJson(hero)));
  Ref<IconWidget> taken = IconFactory::createTeamHeroIcon(parseJson(R"({"id":"H006","level":30,"star":2,"page":1})"));
  taken->setMaskVisible(true);
  page.put(taken);
  page.put(IconFactory::createHeroIcon(parseJson(R"({"id":"H005"})"), {.shape = IconShape::kParallelogram}));
  page.put(IconFactory::createPlayerIcon(parseJson(R"({"id":"H003","frameId":"Frame2","level":55,"vipLevel":3})")));
}

void putGrowth(Gallery& page) {
  page.beginRow("Skills and growth");
  for (const char* skill :
       {R"({"id":"S_H001_1","level":3})", R"({"id":"S_H003_1","level":8})", R"({"id":"S_H007_1","isLock":true})"})
    page.put(IconFactory::createSkillIcon(parseJson(skill)));
  page.put(IconFactory::createHeroSoulIcon(parseJson(R"({"id":"Soul_I029","level":4})")), "soul");
  page.put(IconFactory::createArtifactPointIcon(
               parseJson(R"({"path":"asset/iconRect/point_ring.png","curLevel":3,"maxLevel":10})")),
           "artifact point");
  // Kept in a variable because the light is switched on through the widget before it is placed.
  Ref<IconWidget> buff = IconFactory::createTowerBuffIcon(parseJson(R"({"imgPath":"asset/iconRect/buff_sword.png"})"));
  buff->bottomAnimVisible(true);
  page.put(buff, "with its light");
}

void putStates(Gallery& page) {
  page.beginRow("States");
  // Each call makes a new icon, so one state does not carry over into the next. The change is
  // applied before the icon goes on the page.
  auto state = [&page](std::string_view caption, Callback<void(IconWidget*)> change) {
    Ref<IconWidget> icon = IconFactory::createItemIcon(parseJson(R"({"id":"IM_ExpDrug2"})"));
    change(icon.get());
    page.put(icon, caption);
  };
  // The first number is what is held and the second what is needed: 3 of 10 falls short by 7,
  // while 12 of 10 in the next line is enough.
  state("too few", [](IconWidget* icon) { icon->setAmount(3, 10); });
  state("enough", [](IconWidget* icon) { icon->setAmount(12, 10); });
  state("mask", [](IconWidget* icon) { icon->setMaskVisible(true); });
  state("breathing", [](IconWidget* icon) { icon->setBreatheAnimVisible(true); });
  state("lock", [](IconWidget* icon) { icon->setLock(true); });
  state("can level up", [](IconWidget* icon) { icon->addLevelAnim(true); });
  state("grey", [](IconWidget* icon) { icon->setGray(true); });
}

}  // namespace

// Each helper begins its own rows, so the order of these four calls is the order on the page, and
// a helper can be moved without touching the others.
void showIcons(Gallery& page) {
  putThings(page);
  putPeople(page);
  putGrowth(page);
  putStates(page);
  page.beginRow("Bare pictures");
  for (const char* id : {"IR_Diamond", "IR_Gold", "IR_Power", "IM_Medal", "E003", "H002"})
    page.put(IconFactory::createSimplePic(id));
  page.beginRow("Rarities");
  // Both ends are included, so 11, 12, 13, 14 and 15 give five icons.
  for (int rarity = 11; rarity <= 15; ++rarity) page.put(IconFactory::createRareIcon(rarity));
}

void showCards(Gallery& page) {
  page.beginRow("Auto chess");
  page.put(RoleFactory::createAutoChessCard("Card_H001", 1));
  page.put(RoleFactory::createAutoChessCard("Card_H003", 3, 2));
  page.put(RoleFactory::createAutoChessCard("Card_H002", 5));
  Ref<AutoChessCard> used = RoleFactory::createAutoChessCard("Card_H002", 4);
  used->setRolePicMaskOpacity(150);
  page.put(used, "dimmed");
  Ref<AutoChessCardAttribute> details =
      RoleFactory::createAutoChessCardAttribute("Card_H003", 3, {.desc = "Next level"});
  int line = 0;
  for (const char* name : {"Attack", "Defence", "Health"}) {
    details->setString(++line, name);
    details->setNum(line, "+12%");
  }
  details->setString(4, "Friends of the same sect begin with more rage.");
  page.put(details);

  page.beginRow("Heritage: a filled slot, an empty one, one without a hero; their heads");
  // Only the first slot has a heroId. The other two differ just in their slotId, which is what the
  // factory has to go by.
  const Value slots =
      parseJson(R"([{"slotId":"Slot_1_1","heroId":"Wave_Striker_1"},{"slotId":"Slot_1_2"},{"slotId":"Slot_4_4"}])");
  for (const Value& slot : slots.items()) {
    Ref<HeritageRole> role = IconFactory::createHeritagRole(slot);
    // True for the second slot alone, so one of the three roles shows the add animation.
    role->runAddAnim(slot["slotId"].text() == "Slot_1_2");
    page.makePlace({190, 250})->addChild(role);
    role->setPosition(95, 140);
  }
  // Covers the first two slots. Slot 0 has a heroId and stays unlocked; slot 1 has none and is
  // locked. The id passed to refresh is the slot's, not the hero's.
  for (int i = 0; i < 2; ++i) {
    Ref<IconWidget> head = IconFactory::createHeritagHeroIcon();
    head->refresh(Value::map({{"id", slots[i]["slotId"]}}));
    head->setLock(!slots[i].has("heroId"));
    page.put(head);
  }
}

void showTips(Gallery& page) {
  page.beginRow("What a held icon tells");
  // Each id is wrapped in a small record, completed by parseInfo and handed to the view under the
  // key "info". The ids are of different kinds, from currency to skin, so that the one view is
  // seen with each.
  for (const char* id :
       {"IR_Gold", "IM_DragonScroll", "E003", "S_H001_1", "Frame2", "Signet_Exp", "Skin_H003_1", "IM_MonthCard"})
    page.putView("ItemTipsView", {400, 220}, Value::map({{"info", RewardSystem::parseInfo(Value::map({{"id", id}}))}}));
}

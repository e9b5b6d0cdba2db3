#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClub.h"

class BeautyFansClubSystem;
class HeroLookups;
class Text;

// Fills or empties one slot of a fans club: {`id`: the slot, counted from 1, `clubData`}.
class BeautyFansClubAddFansMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void onDispose() override;

 private:
  static constexpr size_t kCount = 2;
  // A row of the list: a title, or up to two heroes.
  struct Row {
    std::string titleId;
    std::vector<std::string> heroIds;
  };
  enum Change { kAdd, kRemove };

  void buildRows();
  Size getRowSize(int index);
  Ref<Node> createRow(int index);
  void fillHero(Node* cell, const std::string& heroId);
  void showComparison(Text* label, const std::string& heroId);
  void onClickAddBtn(const std::string& heroId);
  void onClickCutBtn();
  void onClickClose() { close(); }
  // Returns false while another change is under way.
  bool lock();
  void request(Change change, const std::string& heroId);

  Inject<BeautyFansClubSystem> _system{this};
  Inject<HeroLookups> _heroLookups{this};
  Ref<BeautyFansClub> _club;
  int _slot = 0;
  std::string _member;
  int64_t _memberAssistance = 0;
  std::vector<Row> _rows;
  bool _isLocked = false;
};

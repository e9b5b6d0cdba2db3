#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidRowWidget.h"

class ArtifactKidDetailWidget;
class ArtifactKidList;
class TabBtnWidget;

// The screen of the nursery: a tab for each of its three lists of kids, and one for the wishes of other players. Opened
// with {`tab`}, which is optional.
class ArtifactKidMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType) override;
  void resumeWithData(const Value& data) override;

 private:
  // The first three have the same numbers as `ArtifactKidCategory`.
  enum Tab { kGrowing = 1, kGraduates, kDuos, kWishes };
  void addTabs();
  void showTab(int tab);
  void showWishes(KidWishKind kind);
  void refresh(bool keepsOffset);
  void refreshInPlace() { refresh(true); }
  void onSynchronized();
  void askForNews();
  void showDetail();
  void showFooter();
  const ArtifactKidList& getList() const;
  std::vector<ArtifactKidRowWidget::Seat> listSeats();
  void onChoose(const std::string& kidUid);
  void onClickTutorAll();
  void onClickBuySeat();
  void showNewDuos();

  Inject<ArtifactSystem> _artifactSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  TabBtnWidget* _tabs = nullptr;
  ArtifactKidRowWidget* _row = nullptr;
  ArtifactKidDetailWidget* _detail = nullptr;
  int _tab = kGrowing;
  KidWishKind _wishKind = KidWishKind::kPublic;
};

// Small talk at the special stages. A story only shows the reward: the screen that plays it asks the server for it.
use quiz

define specialOpening
  Image hm name=hm image=asset/story/hm.png anchorPoint=0,0 x=0 y=0 scale=1.2 fillsWidth=true opacity=0.7 zorder=0
  noSkip
  open 0.5
define hostAsks who line library
  hide simpleDialogue
  ask {library} 3 content={line} modelId=Model_{who} name={who}_Name

library OptionLib_StSp_Gold_Q2
  option Option_Gold_1 "Hide it in my sock"
  option Option_Gold_2 "Put it in the bank"
  option Option_Gold_3 "Buy the team dinner"
  option Option_Gold_4 "Bet it all on Akira"
  option Option_Gold_5 "Give it back to you"
  option Option_Gold_6 "What gold?"

story StSp_Gold_Q2 scene=StSp_G_2 action=start1
  specialOpening
  plain H029 1
    "Hello, dear! You fought so nicely. And then you picked up some gold. I noticed."
  hostAsks H029 2 OptionLib_StSp_Gold_Q2
    "Just between friends: what were you going to do with it?"
  picked Option_Gold_1
    note 3
      "Zora glances at the sock and names the sum, to the coin. Then she adds a little."
    prize MonthCard_ReReward2
  orPicked Option_Gold_2
    plain H029 4
      "The bank! Oh, I could hug you. I am the bank. Have your interest early."
    prize MonthCard_ReReward1
  orPicked Option_Gold_3
    plain H029 5
      "With Bruna at the table? You poor thing. Take this, it may cover the bread."
    prize MonthCard_ReReward2
  orPicked Option_Gold_4
    plain H029 6
      "On a man who forgets which side he's on. Here. For afterwards."
    prize MonthCard_ReReward2
  orPicked Option_Gold_5
    plain H029 7
      "Give it... back? Nobody has ever... Take this. Quickly, before I recover."
    prize MonthCard_Reward2
  orPicked Option_Gold_6
    plain H029 8
      "The gold that you're standing on, dear, with that very unnatural foot."
    note 9
      "She fines you for lying, then pays you for keeping a straight face. You come out ahead."
    prize MonthCard_ReReward2

library OptionLib_StSp_Gold_New_1
  option Option_Gold_26 "Point at the crate"
  option Option_Gold_27 "Sit down on the crate"
  option Option_Gold_28 "Ask the crate"
  option Option_Gold_29 "Offer to pay his rent"

story StSp_Gold_New_1 scene=StSp_G_1 action=start1
  specialOpening
  plain H001 1
    "There's a crate in the road. It says NOT WEAPONS on every side."
  tell 2
    "The lid lifts. A man in a long coat is sitting inside, among a great many rubber swords."
  plain H001 3
    "Are you all right in there?"
  speak simpleDialogue name=StSp_ArmsDealer content=4
    "Shh! Finest blades in town. Half price, if you haven't seen a lady with a ledger."
  tell 5
    "Behind Akira, somebody sweetly clears her throat and opens a ledger."
  hostAsks H029 6 OptionLib_StSp_Gold_New_1
    "He owes me three months' rent for that crate. Have you seen him, dear?"
  picked Option_Gold_26
    note 7
      "The crate sighs and pushes the rent out through a knothole. You get the finder's fee."
    prize MonthCard_ReReward2
  orPicked Option_Gold_27
    note 8
      "Zora sits down beside you and waits. After an hour the crate pays you both to get off."
    prize MonthCard_ReReward2
  orPicked Option_Gold_28
    note 9
      "\"No,\" says the crate. Zora laughs so hard that she drops some change, and leaves it."
    prize MonthCard_ReReward2
  orPicked Option_Gold_29
    plain H029 10
      "Never pay another man's debts! That lesson is worth money. Here, I'll prove it."
    prize MonthCard_ReReward2

library OptionLib_StSp_Exp_Q3
  option Option_Exp_7 "To duck"
  option Option_Exp_8 "That teamwork matters"
  option Option_Exp_9 "Nothing at all"
  option Option_Exp_10 "That floors are hard"
  option Option_Exp_11 "(Stare into the distance)"
  option Option_Exp_12 "More than in your lectures"

story StSp_Exp_Q4 scene=StSp_E_4 action=start1
  specialOpening
  plain H013 1
    "So this is where one gains experience by being hit. We used to call that school."
  plain H013 2
    "I am writing a paper on it, and I require a source who is still conscious."
  hostAsks H013 3 OptionLib_StSp_Exp_Q3
    "In your own words, and few of them: what have you learned here?"
  picked Option_Exp_7
    plain H013 4
      "To duck. Four centuries of scholarship, and it comes to poultry. Take your fee."
    prize MonthCard_ReReward1
  orPicked Option_Exp_8
    plain H013 5
      "You have that from a poster. I shall cite the poster, but you may keep the fee."
    prize MonthCard_ReReward1
  orPicked Option_Exp_9
    plain H013 6
      "Nothing! At last, a result that agrees with my other research. Well earned."
    prize MonthCard_ReReward1
  orPicked Option_Exp_10
    plain H013 7
      "Tested repeatedly, I see, and with the face. That is sound method. Here."
    prize MonthCard_ReReward1
  orPicked Option_Exp_11
    speak simpleDialogue content=8
      "Fenn waits, nods slowly, and fills two pages. It becomes his best-known work."
    prize MonthCard_ReReward1
  orPicked Option_Exp_12
    plain H013 9
      "I shall put you down as 'a concussed bystander'. Take this and stop smiling."
    prize MonthCard_ReReward1

library OptionLib_StSp_Gold_Q6
  option Option_Gold_18 "Pull the red lever"
  option Option_Gold_19 "Read the instructions"
  option Option_Gold_20 "Give it a kick"
  option Option_Gold_21 "Turn the dial to eleven"
  option Option_Gold_22 "Put in a sandwich"
  option Option_Gold_23 "Take ten steps back"

story StSp_Gold_Q6 scene=StSp_G_6 action=start1
  specialOpening
  plain H056 1
    "Behold the Gold Doubler! One coin goes in, two come out. It cannot possibly fail."
  plain H056 2
    "It only wants a last adjustment, by somebody who stands closer to it than I do."
  hostAsks H056 3 OptionLib_StSp_Gold_Q6
    "Go on, choose! Any of them is perfectly safe."
  picked Option_Gold_18
    plain H056 4
      "There! Two coins! Each of them half the size, but that is a detail."
    plain H056 5
      "The rest of the machine has landed on the chapel. Keep whatever rolled your way."
    prize MonthCard_ReReward2
  orPicked Option_Gold_19
    plain H056 6
      "There are instructions? 'Plug in first.' Good heavens. You shall have a bonus!"
    prize MonthCard_ReReward1
  orPicked Option_Gold_20
    plain H056 7
      "Exactly what I was about to calculate! Scoop it up before it cools."
    prize MonthCard_ReReward2
  orPicked Option_Gold_21
    plain H056 8
      "Excellent! That hum is entirely normal."
    plain H056 9
      "So is the whistle. The glow is new, but I welcome it."
    plain H056 10
      "I am only getting under this table to see it from below."
    plain H056 11
      "There! It has doubled itself! Into two halves! Help yourself to the contents."
    prize MonthCard_ReReward2
  orPicked Option_Gold_22
    plain H056 12
      "A sandwich! Bold! In theory we shall now have lunch for two."
    note 13
      "The machine chews, thinks it over, and leaves a tip."
    prize MonthCard_ReReward2
  orPicked Option_Gold_23
    note 14
      "At the ninth step comes the bang. At the tenth it begins, gently, to rain change."
    prize MonthCard_ReReward2

words StSp_ArmsDealer "Arms dealer"

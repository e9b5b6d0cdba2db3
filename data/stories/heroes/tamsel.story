// Tamsel leaves Kestrel's gang, and falls into debt.
use fighter

story FS_tamsel_1d scene=tamsel_1d action=starttamsel_1d
  emote intAndQuesMask 0.58
  emote music 0.58
  planes
  caption

  openDim
  comeWith H051 0.5
  + say H051 left 1
    "Easy job. Kestrel says, stand here and stop the runners, so that her man wins. Nice day for it. What's that pram doing on the hill?"
  + feel music
  off music
  move H051 -0.25 0
  tell 2
    "The street is suddenly empty of Tamsel. The runners go by, unstopped. From further down comes a crash, and then a gurgle of delight."
  come H011 0.5
  say H011 right 3
    "Did you see that? I saw it from the roof! He caught the pram with his face! Can anybody learn that?"
  come H012 1.2
  move H012 0.75
  say H012 right 4
    "Eighty metres, six seconds, one baby, unharmed. Not entered in the race. Pity. He'd have won."
  move H011 0.65
  + move H051 0.25
  say H051 left 5
    "It held my finger. Nobody I've been sent to has ever held my finger. Who won? ...Not Kestrel's man. That's bad."
  come H049 0.4
  say H049 left 6
    "Friend! You have just wrecked my stall and cost your boss a fortune, and you look happy. You need a new career! I have several!"
  leave H051 0.5
  + leave H011 0.5
  + leave H012 0.5
  + leave H049 0.5
  closeDim

story FS_tamsel_2b scene=tamsel_2b action=starttamsel_2b
  emote intAndQuesMask 0.58
  emote twoExclamationPoint 0.58
  planes
  caption
  aside 1,8,9
    "Nobody has ever left Kestrel's gang."
    "It isn't that she is cruel."
    "It's the paperwork."

  openAside
  enter H046 0.4
  + updateNode H046 opacity=0
  + fadeIn H046 0.3
  + enter H047 0.6
  + updateNode H047 opacity=0
  + fadeIn H047 0.3
  + say H046 left 2
    "B-boss? Tamsel's coming. He's walking like somebody who has made up his mind. Shall I go and look out somewhere else?"
  say H047 right 3
    "Go. And leave the ledger."
  leave H046
  + move H047 0.75
  come H051 0.25
  say H051 left 4
    "I'm leaving. I don't like hitting people who haven't done anything. I thought I did, but it was just the exercise."
  say H047 right 5
    "Fine. One lost bet, six years' dinners, and the jacket. Nine thousand. Pay, and you're free. Or stay, and I forget it."
  say H051 left 6
    "I have four. Not thousand."
  come H049 -0.2
  move H049 0.4
  say H049 right 7
    "Nine thousand, madam, on the nail! Borrowed this minute from a very quiet gentleman, in my friend's name! Don't thank me, Tamsel. Really. Don't."
  leave H047 0.5
  + leave H049 0.5
  + leave H051 0.5
  closeDim

story FS_tamsel_3b scene=tamsel_3b action=starttamsel_3b
  emote intAndQuesMask 0.58
  emote twoExclamationPoint 0.58
  planes
  caption

  openDim
  tell 1
    "A month of honest work has brought in sixty gold and a cabbage. The very quiet gentleman calls."
  come H049 0.25
  say H049 left 2
    "Mr Sten! You look well! You look exactly the same! Could I interest you in nine thousand lucky socks?"
  come H062 0.75
  say H062 right 3
    "No. It is eleven thousand now. I will take the stall."
  slideIn H051 -0.25 0.25 H049 0.5
  say H051 left 4
    "Leave his stall. It's my name on the paper. He spelled it wrong, but it's mine."
  say H062 right 5
    "Then you will hire out your fists until it is paid. I do not mind to whom. The pedlar may go."
  leave H049
  come H050 0.5
  say H050 left 6
    "You're the new muscle? I'm Rook. I once knocked out a lighthouse. Stick with me, and never ask what a job is for."
  say H051 left 7
    "I'll ask. Every time. And I'll say sorry after. And no prams. ...Does anybody want half a cabbage?"
  leave H050 0.5
  + leave H051 0.5
  + leave H062 0.5
  closeDim

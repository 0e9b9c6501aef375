using Engine;

[PlainTemplate(false)]
public partial class UI_GameResult_BattleArena : UIPopupTweenSeq;

using Engine;

public partial class UI_BattleField : UIBase;

public partial class UI_BattleField_Ranking : UIBase;

[PlainTemplate(false)]
public partial class UI_BattleField_Shortcut : UIBase;

[PlainTemplate(false)]
public partial class UI_BattleField_OpenAlarm : UIBase;

[PlainTemplate(false)]
public partial class UI_BattleField_Chase : UIBase;

[PlainTemplate(false)]
public partial class UI_BattleField_TargetingGuide : UI_TargetingGuide;

[PlainTemplate(false)]
public partial class UI_BattleField_ActionButton : UIBase
{
    public void InitializeView() { }
}

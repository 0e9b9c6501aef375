using Engine;

public partial class UI_GenocideDungeon : UIBase
{
    public void Init(SC_GenocideDungeonInfo reply) { }

    public void SetGenocideDungeonRecord(SC_IndunHistory reply) { }
}

[PlainTemplate(false)]
public partial class UI_GenocideGungeonGauge : UIBase
{
    public void UpdateView(bool withScore) { }
}

[PlainTemplate(false)]
public partial class UI_GenocideDungeonGuidePopup : UIPopup
{
    public void Init(string message) { }
}

[PlainTemplate(false)]
public partial class UI_GenocideDungeonReward : UIPopup
{
    public void SetResultStats(uint elapsedSec) { }

    public void SetRewards(RewardToInvenResult rewards) { }
}

[PlainTemplate(false)]
public partial class UI_GenocideDungeonEnterRecv : UIPopup
{
    public Action? OnOK { get; set; }
    public Action? OnCancel { get; set; }

    public void Init(string message, int mapIndex) { }

    public void SetAutoCountDown(float seconds) { }

    public void OnClickCancel() { }
}

/*
 * Declares the holy war screens and the model of the reward screen with empty methods, so clicks,
 * view updates and results passed in here change nothing.
 */
using Engine;

public partial class UI_HolyWar : UIBase
{
    public void OnClickDungeon() { }
}

[PlainTemplate(false)]
public partial class UI_HolyWar_Alarm : UIBase;

[PlainTemplate(false)]
public partial class UI_HolyWar_ReviveTicket : UIBase;

[PlainTemplate(false)]
public partial class UI_HolyWar_Reward : UIBase
{
    /// <summary>
    /// Has no setter: callers fill this one instance.
    /// </summary>
    public HolyWarRewardModel Model { get; } = new();

    public void UpdateView() { }
}

public partial class HolyWarRewardModel
{
    public void SetWinInfo(E_REALM winningRealm, bool isDraw, int totalPlayTime) { }

    public void SetResultStats(ConflictResult stats) { }

    public void SetRewards(SC_ConflictFieldResult? packet, ConflictData? conflictData) { }
}

using System.Globalization;
using Engine;

/// <summary>Flashes up in the middle of the play screen, and stays loaded for the next time.</summary>
[PlainTemplate(false)]
public abstract class RewardNotice : UIPopupTweenSeq
{
    private const float StaySeconds = 0.3f;

    /// <summary>A new gain takes the place of the last.</summary>
    public override void Open()
    {
        PrepareInstantReopen();
        base.Open();
    }

    protected static string Line(TextEnum caption, int value) => TextDataTable.instance.GetText(caption) + value.ToString(CultureInfo.InvariantCulture);

    protected override void OnOpen()
    {
        base.OnOpen();
        Close(StaySeconds);
    }
}

/// <summary>The honour for killing an enemy player. Set it, then open the notice.</summary>
public sealed class UI_PlayerKill : RewardNotice
{
    public Label rewardText;

    public int Honor { set => rewardText.Text = Line(TextEnum.UI_PlayerKill_100222, value); }
}

/// <summary>The honour for a kill during an infiltration; on the battlefield, the seconds of play that were won.</summary>
public sealed class UI_PlayerKill_Infiltration : RewardNotice
{
    public Label rewardText;

    public int Honor
    {
        set => rewardText.Text = SceneManager.instance.IsBattleFieldScene()
            ? string.Create(CultureInfo.InvariantCulture, $"{TextEnum.UI_PlayerKill_Infiltration_13010070.Text()} +{value}{TextEnum.UTILCODE_SEC.Text()}")
            : Line(TextEnum.UI_PlayerKill_Infiltration_15000166, value);
    }
}

/// <summary>The honour for a kill with its infiltration bonus.</summary>
public sealed class UI_PlayerKill_InfiltrationBonus : RewardNotice
{
    public Label rewardText;

    public int Honor { set => rewardText.Text = Line(TextEnum.UI_PlayerKill_InfiltrationBonus_15000167, value); }
}

/// <summary>Points or tickets won in a siege.</summary>
public sealed class UI_PlayerKill_Siege : RewardNotice
{
    public Label m_SiegePointText;

    public void ShowSiegePoint(int SiegePoint) => Show(Line(TextEnum.Siege_InGame_Message14, SiegePoint));

    public void ShowResurrectTicket(int resurrectTicket) => Show(Line(TextEnum.UI_PlayerKill_Siege_17006252, resurrectTicket));

    private void Show(string line)
    {
        m_SiegePointText.Text = line;
        Open();
    }
}

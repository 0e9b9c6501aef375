/*
 * Shows the banner chosen by the battle's result and, once that banner calls back, closes itself
 * and passes the same result, reward and reason to UI_GuildWar_Reward.
 */
using Engine;

/// <summary>The banner at the end of a battle. The reward follows it.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildWar_Result : UIBase, IBanner
{
    private const float DELAY_TIME = 3;

    /// <summary>By <see cref="GuildWarMatchupResult"/>.</summary>
    public BattleBanner[] m_resultItems = [];

    public void UpdateView(GuildWarMatchupResult matchupResult, Reward reward, GuildWarMatchupResultReason resultReason)
    {
        UI_Exit_Popup.Withdraw();
        UIManager.instance.Close<UI_GuildWar_Reward>();
        UIManager.instance.Close<UI_GuildWar_DetailView>();
        // The enum's value is the index, so the array's order must follow the enum.
        m_resultItems[(int)matchupResult].Show(DELAY_TIME, () =>
        {
            Close();
            UIManager.instance.GetOrNew<UI_GuildWar_Reward>().UpdateView(matchupResult, reward, resultReason);
        });
    }
}

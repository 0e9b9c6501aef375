/*
 * Plays the banners at the start and the end of a siege. The result first clears other windows
 * away, then works out the outcome from the player's side and the winner's. That outcome's banner
 * is shown, and when it is over this screen closes and UI_SiegeReward gets the outcome and the
 * packet. The outcome also chooses titles, rewards and the look of the commander's badge there.
 */
using Engine;

/// <summary>The banners of a siege: that it begins, and how it ends for the player's guild. Then come the figures.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeResult : UIBase, IBanner
{
    public const float DELAY_TIME = 3;

    public BattleBanner m_StartEffect;

    /// <summary>By <see cref="SiegeOutcome"/>.</summary>
    public BattleBanner[] m_ResultEffects = [];

    private static SiegeManager Siege => SiegeManager.instance;

    public void ShowStartEffect() => m_StartEffect.Show(0, Close);

    public void SiegeWarPlayResult(SC_SiegeWarPlayResult packet)
    {
        if (CharacterManager.instance.Player is var player && player.Exists())
            player.LivingData.Health.Value = player.LivingData.MaxHealth.Value;
        if (PacketFlow.TryGetScreen<UI_GameResult_Popup>(out var revival))
            revival.Close();
        UI_Exit_Popup.Withdraw();
        UIManager.instance.Delete<UI_SiegeReward>();
        UIManager.instance.Delete<UI_SiegeDetailView>();

        var (own, winner) = (Siege.MySiegePlayPartyType, Siege.GetSiegePlayPartyType(packet.winGuildNo));
        m_StartEffect.Owner.Active = false;
        // If either side is unknown there is no outcome to name, so neither banner nor figures
        // come.
        if (own == SiegePlayParty.INVALID || winner == SiegePlayParty.INVALID)
        {
            Close();
            return;
        }

        // Sides are compared, not guild numbers. An attacker sees Repelled when the defence wins,
        // and a defender then sees Defended.
        var outcome = own == SiegePlayParty.DEFENSE
            ? winner == own ? SiegeOutcome.Defended : SiegeOutcome.Lost
            : winner == own ? SiegeOutcome.Taken : SiegeOutcome.Repelled;
        m_ResultEffects[(int)outcome].Show(DELAY_TIME, () =>
        {
            Close();
            UIManager.instance.GetOrNew<UI_SiegeReward>().UpdateView(outcome, packet);
        });
    }
}

/// <summary>How a siege ended for a guild.</summary>
public enum SiegeOutcome
{
    /// <summary>
    /// The numbers are places in the arrays of banners and titles, so a new order here needs the
    /// same order there.
    /// </summary>
    Taken = 0,
    Repelled = 1,
    Defended = 2,
    Lost = 3,
}

internal static class SiegeOutcomes
{
    private static readonly Color Attack = Color.FromRgb(0xFF2F2F), Defence = Color.FromRgb(0x00CAB9);

    public static bool IsWin(this SiegeOutcome outcome) => outcome is SiegeOutcome.Taken or SiegeOutcome.Defended;

    /// <summary>The commander's badge.</summary>
    public static void ShowCommander(this Image badge, SiegeOutcome outcome, long character)
    {
        var isAttack = outcome is SiegeOutcome.Taken or SiegeOutcome.Repelled;
        // 0 stands for nobody and must not match a guild whose commander's number is 0 as well.
        badge.Owner.Active = character != 0 && character == SiegeManager.instance.MyGuildStatus.commanderCharNo;
        (badge.Sprite, badge.Color) = (DungeonLooks.SpriteOf(isAttack ? "Icon_StatsAttack" : "Icon_StatsDefence"), isAttack ? Attack : Defence);
    }
}

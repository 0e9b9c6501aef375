/*
 * Shows a message with the seconds left and runs a callback when they are used up. RunCount stores
 * the match type, the count and the callback, draws the first number and starts a timer. On each
 * tick Count lowers the stored number and has ShowCount draw it; at zero it stops the timer, runs
 * the callback and closes the window.
 */
using Engine;
using static PartyMatchingManager;

/// <summary>The seconds between a match being made and the move into its content.</summary>
[PlainTemplate(false)]
public sealed class UI_PartyEnterCountDown : UIBase
{
    private const float COUNT_INTERVAL = 1;

    public Label m_countDownMessage;

    private PartyMatchTypes m_MatchType;
    private float m_count;

    public event Action? OnCountFinished;

    /// <summary>Replaces a count that is running, and its callback.</summary>
    public void RunCount(PartyMatchTypes type, float count, Action? onCountFinished)
    {
        (m_MatchType, m_count, OnCountFinished) = (type, count, onCountFinished);
        ShowCount();
        // Comes before the new timer: a timer left from an earlier count would lower m_count as
        // well, and the seconds would run at double speed.
        CancelTimers();
        if (count > 0)
            Every(COUNT_INTERVAL, COUNT_INTERVAL, Count);
    }

    private void Count()
    {
        // A count of 3 shows 3, 2 and 1; the third tick reaches 0 and ends it.
        if (--m_count > 0)
        {
            ShowCount();
            return;
        }

        CancelTimers();
        // Taken out of the field before it is called, so it runs at most once for each RunCount.
        Interlocked.Exchange(ref OnCountFinished, null)?.Invoke();
        Close();
    }

    private void ShowCount()
    {
        TextEnum? line = m_MatchType switch
        {
            PartyMatchTypes.Indun or PartyMatchTypes.DungeonPartyRaid or PartyMatchTypes.GuildDungeon or PartyMatchTypes.GenocideDungeon or
                PartyMatchTypes.DimensionRaid => TextEnum.MESSAGE_UI_PartyEnterCountDown_01,
            PartyMatchTypes.Infiltration => TextEnum.MESSAGE_UI_PartyEnterCountDown_02,
            PartyMatchTypes.ArenaPvp => TextEnum.ARENA_PVP_MACTH_MSG_09,
            PartyMatchTypes.ArenaColosseum => TextEnum.COLOSEUM_MACTH_MSG_9,
            PartyMatchTypes.EternalSanctum_Guild => TextEnum.TOWER_MSG_25,
            PartyMatchTypes.BattleField => TextEnum.BATTLEFIELD_MSG_39,
            PartyMatchTypes.SiegeSkirmish => TextEnum.SKIRMISH_MSG_057,
            PartyMatchTypes.HolyWar => TextEnum.HOLYWAR_TEXT_48,
            _ => null,
        };
        // A type with no line leaves the label as it was.
        if (line is { } key)
            m_countDownMessage.Text = key.Text((int)m_count);
    }
}

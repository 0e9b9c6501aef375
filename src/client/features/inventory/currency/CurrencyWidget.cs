/*
 * Shows one amount or ticket count, with an optional countdown and a tooltip for amounts too long
 * for the bar. SetInfo must come first: it picks the currency and forgets what was shown, so that
 * the next UpdateInfo writes the text again. UpdateInfo and SetRemainTime may then be called every
 * frame, since both return early while their visible result would stay the same.
 */
using System.Globalization;
using Engine;
using static CurrencyType;
using static TextEnum;

/// <summary>One currency or kind of ticket in the top bar.</summary>
public sealed class CurrencyWidget : BComponent
{
    public const long UNLIMITED = -1, GOLDLIMITED = 99_999_999, NOTGOLDLIMITED = 999_999;

    /// <summary>
    /// Null until the first UpdateInfo after SetInfo, which makes any pair of values count as a
    /// change.
    /// </summary>
    private (long Value, long Max)? m_shown;
    private int m_shownSeconds = -1;

    public Image m_icon;
    public Label m_time, m_count, m_TooltipCount, m_TooltipName;
    public SceneObject m_plusButton, m_Tooltip;

    public CurrencyType Type { get; private set; }

    /// <summary>The amount is cut short, and the tooltip has all of it.</summary>
    public bool IsToolTip { get; private set; }

    public string TootipDisplayString => NameOf(Type) is { } name ? TextDataTable.instance.GetText(name) : "";

    /// <summary>
    /// Null empties the widget: its type becomes None and its texts, plus button, tooltip and
    /// countdown are cleared or hidden.
    /// </summary>
    public void SetInfo(CurrencyInfoData? info)
    {
        (Type, m_shown, IsToolTip) = (info?.CurrencyType ?? CurrencyType.None, null, false);
        ItemLooks.SetSprite(m_icon, info?.TopbarIconName);
        (m_plusButton.Active, m_Tooltip.Active, m_count.Text) = (info?.TopbarPlusButton == true, false, "");
        SetRemainTime(0);
    }

    public void UpdateInfo(long value, long max)
    {
        if (m_shown == (value, max))
            return;

        m_shown = (value, max);
        var limit = Type == Gold ? GOLDLIMITED : NOTGOLDLIMITED;
        // Only amounts without a maximum are cut short. Gold of 123,456,789 is capped at
        // 99,999,999 and gets a "+", while the tooltip receives the full number. A value equal to
        // the limit is shown whole.
        IsToolTip = max == UNLIMITED && value > limit;
        // With a maximum the text is count/maximum, never capped. A count above it, such as 7 of
        // 5, is coloured; 5 of 5 is not.
        m_count.Text = max == UNLIMITED
            ? StringUtil.StringThousandsSeperate(Math.Min(value, limit)) + (IsToolTip ? "+" : "")
            : string.Format(CultureInfo.InvariantCulture, value > max ? "<color=#3dff00ff>{0}</color>/{1}" : "{0}/{1}", value, max);
        if (IsToolTip)
            (m_TooltipCount.Text, m_TooltipName.Text) = (StringUtil.StringThousandsSeperate(value), TootipDisplayString);
    }

    public void SetRemainTime(float seconds)
    {
        // Zero or less hides the countdown. Fractions are dropped before comparing, so the text is
        // rebuilt once a second and not once a frame.
        if (!ItemLooks.SetShown(m_time, seconds > 0) || m_shownSeconds == (int)seconds)
            return;
        m_shownSeconds = (int)seconds;
        // Minutes do not roll over into hours: 125.9 seconds give 02:05, and 3725 give 62:05.
        m_time.Text = string.Create(CultureInfo.InvariantCulture, $"{m_shownSeconds / 60:00}:{m_shownSeconds % 60:00}");
    }

    private static TextEnum? NameOf(CurrencyType type) => type switch
    {
        HonorPoint => MESSAGE_UI_CurrencyCollection_01,
        SkillPoint => MESSAGE_UI_CurrencyCollection_02,
        DungeonPartyRaidTicket => MESSAGE_UI_CurrencyCollection_03,
        ArenaTicket => MESSAGE_UI_CurrencyCollection_04,
        DayOfWeekTicket => MESSAGE_UI_CurrencyCollection_05,
        QuestTicket => MESSAGE_UI_CurrencyCollection_06,
        DungeonClearTicket => MESSAGE_UI_DungeonEnter_10,
        InfiltrationTicket => MESSAGE_UI_CurrencyCollection_08,
        ReviveTicket => MESSAGE_UI_CurrencyCollection_09,
        CharacterCash => MESSAGE_UI_CurrencyCollection_10,
        Gold => REWARD_GOLD,
        DungeonTicket => MESSAGE_UI_DungeonEnter_12,
        EliteDungeonTicket => MESSAGE_UI_CurrencyCollection_13,
        Opal => MESSAGE_UI_CurrencyCollection_14,
        UserCash => MESSAGE_UI_CurrencyCollection_15,
        ColosseumTicket => COLOSEUM_MSG_47,
        Emerald => MESSAGE_UI_CurrencyCollection_22,
        Sapphire => MESSAGE_UI_CurrencyCollection_24,
        SiegeWarPoint or SiegeSkirmish => Siege_OutGame_Message149,
        SiegeVisit => Siege_OutGame_Message176,
        HolyDungeon => MESSAGE_UI_CurrencyCollection_27,
        _ => null,
    };
}

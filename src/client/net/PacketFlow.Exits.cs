using Engine;

/// <summary>Why an account may not log in.</summary>
public enum RestrictionReason
{
    NONE = 0,
    USE_ILLEGAL_PROGRAM = 1,
    ABUSE_OPENMARKET_PROCESS = 2,
    ABUSE_GAME_SYSTEM = 3,
    ABNORMAL_GAME_PLAYING = 4,
    INVESTIGATION = 5,
}

// Replies after which there is no playing on: a notice, and from there back to the intro.
public static partial class PacketFlow
{
    /// <summary>A restriction that ends from this year on never ends.</summary>
    private const int EndlessFrom = 2100;

    public static void ShowErrorAndGoIntro(E_RESULT errorResult) =>
        UtilCode.ShowErrorAndGoIntro(ErrorMessageTable.instance.GetDescription(errorResult));

    public static void ShowErrorAndGoIntro(Packet packet, string message) => UtilCode.ShowErrorAndGoIntro($"{message}\n{packet}");

    /// <param name="timeRestrictionExpire">Seconds since 1970, unsigned: a signed number ends in 2038.</param>
    public static void RestrictionBlockAndGoIntro(RestrictionReason type, uint timeRestrictionExpire) =>
        UtilCode.ShowErrorAndGoIntro(GetRestrictionText(type, timeRestrictionExpire));

    public static string GetRestrictionText(RestrictionReason type, uint timeRestrictionExpire)
    {
        var texts = TextDataTable.instance;
        var reason = type switch
        {
            RestrictionReason.USE_ILLEGAL_PROGRAM => texts.GetText(TextEnum.LOGIN_BLOCKED_MESSAGE_01),
            RestrictionReason.ABUSE_OPENMARKET_PROCESS => texts.GetText(TextEnum.LOGIN_BLOCKED_MESSAGE_02),
            RestrictionReason.ABUSE_GAME_SYSTEM => texts.GetText(TextEnum.LOGIN_BLOCKED_MESSAGE_03),
            RestrictionReason.ABNORMAL_GAME_PLAYING => texts.GetText(TextEnum.LOGIN_BLOCKED_MESSAGE_04),
            RestrictionReason.INVESTIGATION => texts.GetText(TextEnum.LOGIN_BLOCKED_MESSAGE_05),
            _ => type.ToString(),
        };
        var end = UtilCode.UTC_BASE_TIME.AddSeconds(timeRestrictionExpire);
        return end.Year >= EndlessFrom
            ? texts.GetTextFormat(TextEnum.PACKETFLOW_DISABLE_WEAPON_FORMAT, reason)
            : texts.GetTextFormat(
                TextEnum.PACKETFLOW_DISABLE_WEAPON_TIME_FORMAT, reason, end.Year, end.Month, end.Day, end.Hour, end.Minute, end.Second);
    }
}

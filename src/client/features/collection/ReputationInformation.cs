/// <summary>The selected character's reputation, as the server told it.</summary>
public sealed class ReputationInformation
{
    public long Reputation { get; private set; }
    public int Level { get; private set; }

    /// <summary>There is a new level that no screen has announced yet.</summary>
    public bool MustShowLevelUpUI { get; set; }

    /// <param name="isInit">Another character, or a new connection: nothing to announce.</param>
    public void SetReputation(long reputation, int level, bool isInit)
    {
        MustShowLevelUpUI = !isInit && (MustShowLevelUpUI || level != Level);
        (Reputation, Level) = (reputation, level);
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
            character.ReputationLevel = level;
    }
}

public static partial class PacketFlow
{
    public static void SC_CharacterGetReputation(SC_CharacterGetReputation notice)
    {
        if (notice.result != E_RESULT.SUCCESSED)
            return;

        UserDataStorage.ReputationInfo.Value.SetReputation(notice.rpt, (int)notice.rptLevel, isInit: false);
        UserDataStorage.ReputationInfo.NotifyValueChange(ParameterType.None);
    }
}

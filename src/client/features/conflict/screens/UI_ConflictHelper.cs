using Engine;

/// <summary>Which of a conflict's icons.</summary>
public enum ConflictIconType
{
    Start = 0,
    Win = 1,
    Defeat = 2,
    Draw = 3,
}

/// <summary>What several screens of the conflicts have in common.</summary>
public static class UI_ConflictHelper
{
    /// <summary>A map that is announced to everybody, also to those who cannot enter it.</summary>
    private const int OpenlyAnnouncedMap = 3001;
    private const int MinutesOfFirstNotice = 10, MinutesOfCall = 5;

    /// <summary>Null for a conflict that the tables do not know.</summary>
    public static Sprite? GetConflictIcon(E_FIELD_CONFLICT conflictType, ConflictIconType iconType) =>
        conflictType.ToSpriteAssetString() is not "" and var word ? GameResourceManager.instance.GetSpriteFromPool($"Icon_{word}_{iconType}") : null;

    /// <summary>Tells of a conflict that will begin, if the player could take part and would gain by it.</summary>
    public static void ShowNextConflictMap(ConflictData conflictData, int remainSeconds)
    {
        if (SceneDataTable.instance.Get(conflictData.MapIndex) is not { } scene || CharacterManager.instance.Player is var player && !player.Exists())
            return;
        var isLocked = IsLocked(conflictData, scene);
        if (isLocked ? scene.SceneID != OpenlyAnnouncedMap : ConflictInformation.HasOutgrown(conflictData))
            return;

        var minutes = (int)MathF.Round(remainSeconds / 60f);
        if (minutes <= MinutesOfCall)
            Call(conflictData, remainSeconds);
        if (minutes == 0)
            return;

        var message = (conflictData.Type == E_FIELD_CONFLICT.HOLY_WAR ? TextEnum.UI_Conflict_17040011 : TextEnum.UI_Conflict_7000100).Text(minutes, scene.SceneName);
        ContestNews.Tell(message, TextDataTable.instance.GetSoundKey(TextEnum.UI_Conflict_7000100) ?? "");
        if (minutes == MinutesOfFirstNotice)
            UtilCode.Vibrate(SystemDefine.VibrationType.Conflict);
    }

    /// <summary>Calls the player to a conflict, if he could take part and would gain by it.</summary>
    /// <param name="secondsToStart">Below zero for one that has begun.</param>
    public static void Call(ConflictData row, int secondsToStart)
    {
        if (row.Type != E_FIELD_CONFLICT.HOLY_WAR && SceneDataTable.instance.Get(row.MapIndex) is { } scene && !IsLocked(row, scene) && !ConflictInformation.HasOutgrown(row))
            UI_Conflict_Call.Show(row, secondsToStart);
    }

    /// <summary>How it ended for the player.</summary>
    public static ConflictResultTypes GetResultType(E_REALM winningRealm, bool isDraw) =>
        winningRealm is E_REALM.TARSK or E_REALM.HOLLIN
            ? UserDataStorage.AccountInfo.Value.SelectedRealm?.Index == (int)winningRealm ? ConflictResultTypes.Victory : ConflictResultTypes.Defeat
            : isDraw ? ConflictResultTypes.Draw : ConflictResultTypes.Invalidity;

    /// <summary>The conflict's title and how it ended.</summary>
    public static string GetResultText(ConflictData? conflictData, ConflictResultTypes result) =>
        $"{conflictData?.Title ?? ConflictManager.instance.CurrentConflictType.ToTitleString()} {(result switch
        {
            ConflictResultTypes.Victory => TextEnum.UI_Conflict_Result_17000317,
            ConflictResultTypes.Defeat => TextEnum.UI_Conflict_Result_17000319,
            ConflictResultTypes.Draw => TextEnum.UI_Conflict_Result_17000318,
            _ => TextEnum.UI_Conflict_Result_17000320,
        }).Text()}";

    /// <summary>A place, or a dash for who has none.</summary>
    public static string GetRankText(int rank) => rank == 0 ? "-" : ShortTexts.Of($"{rank}");

    private static bool IsLocked(ConflictData row, SceneData scene) => SceneManager.instance.CheckLock(scene)
        || UserDataStorage.ContentLimitInfo.Value.IsContentLock(row.Type == E_FIELD_CONFLICT.HOLY_WAR ? E_CONTENT_TYPE.HOLY_WAR : E_CONTENT_TYPE.FIELD_CONFLICT, 0, 0);
}

/*
 * Turns ranking entries into what a row displays: place, name, score, colour and class emblem. The
 * methods keep no state of their own; they read the text and class tables, the sprite pool and the
 * selected character.
 */
using Engine;

/// <summary>How every row of a ranking writes places and scores.</summary>
public static class RankLook
{
    private static readonly Color[] PlaceColors = [new(1, 1, 120 / 255f), new(150 / 255f, 230 / 255f, 1), new(220 / 255f, 130 / 255f, 60 / 255f)];

    public static bool IsTop(uint rank) => rank is >= 1 and <= 3;

    /// <summary>
    /// Ranks start at 1 and the array at 0, so rank 1 takes the first colour. The IsTop test also
    /// keeps out rank 0, where the unsigned subtraction would wrap to a huge index.
    /// </summary>
    public static Color ColorOf(uint rank) => IsTop(rank) ? PlaceColors[rank - 1] : Color.White;

    public static string PlaceOf(object rank) => TextEnum.RANKING_RANK_FORMAT.Text(rank);

    public static string NameOf(RankInformation.RankScore entry) => TextEnum.UI_ArenaReady_100249.Text(entry.Level, entry.NickName);

    /// <summary>The time played is a number of minutes and has no unit.</summary>
    public static string ScoreOf(long score, RankDataBase ranking) => ranking.RankIndex == E_RANK_INDEX.ACCUMULATE_PLAY_TIME
        ? UtilCode.ConvertIntToTimeString(score)
        : $"{StringUtil.StringThousandsSeperate(score)}{ranking.ScoreUnitText}";

    /// <summary>
    /// Compares the character and not the account, so another character of the same player is not
    /// marked.
    /// </summary>
    public static bool IsOwn(RankInformation.RankScore entry) => entry.Member.CharacterNumber == UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;

    public static void ShowClass(Label name, Image emblem, uint characterIndex)
    {
        // A class without a row leaves the label and emblem as they were, so a reused row must not
        // count on being cleared here.
        if (CharacterDataTable.instance.GetItemFromPool((int)characterIndex) is not { } row)
            return;
        name.Text = row.Name;
        emblem.Sprite = GameResourceManager.instance.GetSpriteFromPool(row.IconClassEmblem);
    }
}

using System.Globalization;
using Engine;

// Badges, numbers and notices that many screens share.
public static partial class UtilCode
{
    private const float BriefNoticeSeconds = 5;

    public static string UnitPoint(long num) => num.ToString("#,##0", CultureInfo.InvariantCulture);

    public static Sprite? GetIconByCharacterClassEmblem(int characterIndex) => CharacterDataTable.instance.GetItemFromPool(characterIndex) is { } record
        ? GameResourceManager.instance.GetSpriteFromPool(record.IconClassEmblem + "_BASE_Common")
        : null;

    public static Sprite? GetTierSprite(ArenaLeagueData? leagueData, E_REALM realm) =>
        (realm == E_REALM.HOLLIN ? leagueData?.LeagueIconSmallA : realm == E_REALM.TARSK ? leagueData?.LeagueIconSmallE : null) is { Length: > 0 } name
            ? GameResourceManager.instance.GetSpriteFromPool(name)
            : null;

    public static Sprite? GetColosseumSprite(int index, E_REALM realm) => GetTierSprite(ArenaColosseumLeagueDataTableAdapter.instance.Get(index), realm);

    /// <summary>The names of the ways to fight that a league allows, joined by "/".</summary>
    public static string MakeArenaBattlePlayTypes(int leagueIndex)
    {
        List<BattlePlayType> types = [];
        AutoBattleDataTable.instance.GetBattlePlayTypeSequence(BattleContentType.ArenaColosseum, types, leagueIndex);
        return string.Join('/', types.Select(AutoBattleDataTable.instance.BattlePlayTypeToString));
    }

    public static void ShowHelpConflict(string title, E_FIELD_CONFLICT type) => UI_BMessageBox_Help.Show(title, TextOrEmpty(type switch
    {
        E_FIELD_CONFLICT.AREA_CONQUEST => TextEnum.CONFLICT_DESC_1,
        E_FIELD_CONFLICT.DEATH_MATCH => TextEnum.CONFLICT_DESC_2,
        E_FIELD_CONFLICT.BASE_CONQUEST => TextEnum.CONFLICT_DESC_3,
        E_FIELD_CONFLICT.BASE_CONQUEST2 => TextEnum.CONFLICT_DESC_4,
        _ => null,
    }), Align.Center, useSign: true);

    /// <summary>Says why something cannot be done now: over an open page as a system message, in the field as a line among the alarms.</summary>
    public static void ShowBriefNotice(TextEnum text)
    {
        if (UIManager.instance.PageController.PageCount > 1)
            UI_SystemMessage.Show(TextDataTable.instance.GetText(text), "", useQueue: false, BriefNoticeSeconds);
        else if (PacketFlow.TryGetScreen<UI_Alarm_Message>(out var alarms))
            alarms.AddMessage(TextDataTable.instance.GetText(text), true);
    }
}

/*
 * Works out from the content limit table whether a content is locked, which texts go with it and
 * which of its parts are hidden. IsContentLock takes the row of the content and hands it to the
 * test for its limit type. With arguments of 0 the level and quest tests ask the live character
 * and quests; other values describe a player of the caller's choice. Quest lists and texts can
 * differ by realm, so they also depend on the selected realm.
 */
using System.Globalization;
using Engine;

/// <summary>
/// Says which contents are still closed to the player. It keeps nothing: its holder's notice means that the answers may have changed.
/// </summary>
public class ContentLimitInformation
{
    /// <param name="level">Asks for a character of that level; 0 asks for the selected one.</param>
    /// <param name="userQuestGroupIndex">Asks for a player who is that far in the main quests; 0 asks for this one.</param>
    public bool IsContentLock(E_CONTENT_TYPE type, int level, uint userQuestGroupIndex)
    {
        // A content without a row is open. Rows of type HIDE never arrive here, because the table
        // keeps them apart, so a content that only has hidden parts counts as open too.
        if (ContentLimitDataTable.instance.GetData(type) is not { } limit)
            return false;

        // The helpers say whether the condition is met, so the lock is their negation. AWAKEN
        // looks at the selected character whatever the arguments say, and a type without a case
        // stays locked.
        return limit.LimitType switch
        {
            E_LIMIT_TYPE.LEVEL => !HasLevel(limit, level),
            E_LIMIT_TYPE.QUEST_GROUP_INDEX => !HasDoneAny(limit, IsGroupDone, userQuestGroupIndex),
            E_LIMIT_TYPE.QUEST_INDEX => !HasDoneAny(limit, IsQuestDone, userQuestGroupIndex),
            E_LIMIT_TYPE.AWAKEN => SelectedCharacter is not { } character
                || !UtilCode.IsReachAwakenGrade(character.ID, Number(limit.GetParamString(0))),
            _ => true,
        };
    }

    /// <summary>What stands on a closed content.</summary>
    public string GetLockText(E_CONTENT_TYPE type)
    {
        var limit = ContentLimitDataTable.instance.GetData(type);
        // Without a row the switch sees null and ends in the last arm, so the row is there
        // wherever its description is read.
        return limit?.LimitType switch
        {
            E_LIMIT_TYPE.LEVEL or E_LIMIT_TYPE.UPDATE => limit.Description,
            E_LIMIT_TYPE.QUEST_GROUP_INDEX or E_LIMIT_TYPE.QUEST_INDEX or E_LIMIT_TYPE.AWAKEN => OfRealm(limit.Description),
            _ => "",
        };
    }

    /// <summary>How the player opens the content.</summary>
    public string GetContentGuideText(E_CONTENT_TYPE type) => OfRealm(ContentLimitDataTable.instance.GetData(type)?.ContentGuideText ?? "");

    public bool HasContentHideParams(E_CONTENT_TYPE type) => GetContentHideParams(type) is not null;

    public IReadOnlyList<int>? GetContentHideParams(E_CONTENT_TYPE type) => ContentLimitDataTable.instance.GetHideParams(type);

    /// <summary>
    /// The binary search relies on the ascending order that AddHideParam keeps. Without a list the
    /// comparison with null is false.
    /// </summary>
    public bool IsContentContainsHideParam(E_CONTENT_TYPE type, int hideParam) =>
        ContentLimitDataTable.instance.GetHideParams(type)?.BinarySearch(hideParam) >= 0;

    /// <summary>
    /// One hidden part of any value is enough to lock polishing; IsContentLock is not asked.
    /// </summary>
    public bool IsContentLockPolishing() => HasContentHideParams(E_CONTENT_TYPE.ITEM_POLISH);

    public bool IsContentLockOverLevelBook() => true;

    private static CharacterObjectData? SelectedCharacter =>
        CharacterManager.instance.Exists() ? CharacterManager.instance.GetSelectedCharacterObjectData() : null;

    private static int RealmIndex => UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? (int)E_REALM.NONE;

    private static bool HasLevel(ContentLimitData limit, int level)
    {
        // A level row without a number counts as not reached, which keeps the content closed and
        // spares the parser an empty text.
        if (limit.Params == "")
            return false;
        if (level != 0)
            return level >= Number(limit.Params);
        return SelectedCharacter is { } character && character.Level >= Number(limit.GetParamString(0));
    }

    private static bool HasDoneAny(ContentLimitData limit, Func<int, uint, bool> isDone, uint userQuestGroupIndex)
    {
        // Without a realm there is no telling which list holds, so nothing counts as done and the
        // content stays locked.
        if (RealmIndex == (int)E_REALM.NONE)
            return false;

        // Realm indices start at 1 and parts at 0: with "5,7/9", index 1 tests 5 and 7, index 2
        // only 9. Without a slash, index 2 has no part of its own and gets the whole "5,7".
        foreach (var number in limit.GetParamString(RealmIndex - 1).Split(','))
        {
            if (isDone(Number(number), userQuestGroupIndex))
                return true;
        }
        return false;
    }

    /// <summary>
    /// The comparison is strict, since the player is still busy with the group of his index: at 6,
    /// group 5 is done and group 6 is not.
    /// </summary>
    private static bool IsGroupDone(int group, uint userQuestGroupIndex) => userQuestGroupIndex != 0
        ? (uint)group < userQuestGroupIndex
        : QuestManager.instance.Exists() && QuestManager.instance.IsCompletedMainQuestGroup(group);

    /// <summary>
    /// For a described player the quest is traced to its group, as his index says nothing about
    /// single quests. A quest that the table doesn't know counts as not done.
    /// </summary>
    private static bool IsQuestDone(int quest, uint userQuestGroupIndex) => userQuestGroupIndex != 0
        ? QuestDataTable.instance.Get(quest) is { IsNotNull: true } data && (uint)data.RefQuestGroupIndex < userQuestGroupIndex
        : QuestManager.instance.Exists() && QuestManager.instance.IsCompletedQuest(quest);

    /// <summary>The realm's part of a text that a slash divides.</summary>
    private static string OfRealm(string text)
    {
        // Only the first slash divides: "A/B/C" gives "A" and "B/C". Text without one holds for
        // everybody, even when no realm is selected.
        var slash = text.IndexOf('/');
        if (slash < 0)
            return text;

        return (E_REALM)RealmIndex switch
        {
            E_REALM.TARSK => text[..slash],
            E_REALM.HOLLIN => text[(slash + 1)..],
            _ => "",
        };
    }

    /// <summary>
    /// The invariant culture keeps the reading of signs independent of the device. Blanks around a
    /// number are accepted, but empty or other text throws a FormatException.
    /// </summary>
    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}

/*
 * Decides whether a content is closed for a character by testing the first table row of that
 * content; without a row it is open, and with a limit type unknown to IsMet it stays closed.
 */
namespace Server;

/// <summary>Tells whether <c>TBL_CONTENT_LIMIT</c> keeps a content closed for a character.</summary>
internal sealed class ContentLimits : Feature
{
    public bool IsLocked(Character character, E_CONTENT_TYPE content) =>
        Tables.Rows<ContentLimitData>().FirstOrDefault(row => row.ContentType == content) is { } limit && !IsMet(character, limit);

    protected override void Register() { }

    /// <summary>
    /// A level may equal its number, but the line-up must exceed it: 2 asks for at least 3.
    /// </summary>
    private bool IsMet(Character character, ContentLimitData limit) => limit.LimitType switch
    {
        E_LIMIT_TYPE.LEVEL => character.Level >= limit.GetParamString(0).ToInt32(),
        E_LIMIT_TYPE.QUEST_GROUP_INDEX => HasCompletedAny(character, limit, group => group),
        E_LIMIT_TYPE.QUEST_INDEX => HasCompletedAny(character, limit, quest => Tables.Find<QuestRawData>(quest)?.RefQuestGroupIndex ?? 0),
        E_LIMIT_TYPE.AWAKEN => Tables.LineUpOf(character).Count > limit.GetParamString(0).ToInt32(),
        _ => false,
    };

    /// <summary>
    /// Realm 1 reads parameter 0. Its numbers are separated by commas, and one completed group is
    /// enough.
    /// </summary>
    private bool HasCompletedAny(Character character, ContentLimitData limit, Func<int, int> groupOf) =>
        limit.GetParamString((int)character.Realm - 1).Split(',').Any(number => World.Get<Quests>().HasCompleted(character, groupOf(number.ToInt32())));
}

/*
 * Turns a quest's row and type into what the screens show. Rate places one of the player's values
 * against the row's range, and the harder of attack and defence gives the level that text, colour
 * and icon follow. GetQuestImageType turns a quest type into an index that sprites, map marks and
 * title colours share, so those arrays must keep the order of QuestTypeImage. The title methods
 * join name, type prefix and colour and write them to labels.
 */
using Engine;

// How all screens show a quest: its difficulty for the player, and the icon, colour and title of its type.
public sealed partial class QuestManager
{
    /// <summary>
    /// The numbers must rise with the difficulty: GetQuestDifficultyLevel takes the larger one, and
    /// they also index m_questLevelIcon.
    /// </summary>
    public enum QuestDifficultyLevel
    {
        Easy = 0,
        Normal = 1,
        Hard = 2,
    }

    /// <summary>
    /// The values from 0 to 7 are positions in the arrays below, and IMAGECOUNT equals their
    /// length. A new image needs an entry in each of them. None lies outside, which gives no sprite
    /// and a white title.
    /// </summary>
    public enum QuestTypeImage
    {
        None = -1,
        MAIN = 0,
        SUB = 1,
        Repetition = 2,
        EVENT = 3,
        Daily = 4,
        Special = 5,
        InGameEvent = 6,
        Awaken = 7,
        IMAGECOUNT = 8,
    }

    public enum UIRewardType
    {
        Exp = 0,
        Gold = 1,
        Item = 2,
        TypeCount = 3,
    }

    public static readonly Color RewardNormalColor = Rgb(250, 240, 220), HotTimeBuffedFontColor = Rgb(57, 248, 53);

    /// <summary>
    /// Limits only titles that are to be truncated and don't belong to a main quest.
    /// </summary>
    private const int TitleWidth = 20;
    private const string m_questLevelLimit = "Quest_Level_Limit";

    // By QuestTypeImage. The marks of the map also stand over NPCs and before titles.
    private static readonly string[] m_questTypeSprites =
        ["Quest_Type_Main", "Quest_Type_Sub", "Quest_Type_Repetition", "Quest_Type_Event", "Quest_Type_Daily", "Quest_Type_Special", "Quest_Type_Event", "Quest_Type_Awaken"];
    private static readonly string[] m_questMapIcon =
        ["Map_Quest", "Map_Quest_Sub", "Map_Quest_Repetition", "Map_Quest_Event", "Map_Quest_Daily", "Map_Quest_Special", "Map_Quest_Event", "Map_Quest_Awaken"];
    /// <summary>
    /// Shares the array above. Static fields are initialised in the order of the text, so this line
    /// must stay below m_questMapIcon or it would hold null.
    /// </summary>
    private static readonly string[] m_questTitleIcon = m_questMapIcon;
    /// <summary>
    /// Positions 3 and 6 look the same here, as they do in the sprite arrays. An entry missing at
    /// the end would make GetQuestTitleColor throw, whereas SpriteAt would just return null.
    /// </summary>
    private static readonly Color[] m_questTitleColor =
        [Rgb(255, 214, 96), Rgb(150, 224, 160), Rgb(128, 196, 250), Rgb(255, 156, 204), Rgb(112, 228, 220), Rgb(255, 168, 112), Rgb(255, 156, 204), Rgb(204, 164, 255)];

    // By QuestDifficultyLevel.
    private static readonly string[] m_questLevelIcon = ["Quest_Level_Easy", "Quest_Level_Normal", "Quest_Level_Hard"];

    public Color m_QuestTicketImageNormalColor = Color.White, m_QuestTicketImageNotUsableColor = Rgb(255, 0, 0);
    public Color m_QuestTicketTextNormalColor = Rgb(255, 200, 70), m_QuestTicketTextNotUsableColor = Rgb(255, 0, 0);

    public Color EasyLevelColor { get; } = Rgb(0, 250, 30);
    public Color NormalLevelColor { get; } = Rgb(255, 180, 0);
    public Color HardLevelColor { get; } = Rgb(240, 1, 1);

    /// <summary>
    /// The weaker side decides: an attack rated Normal (1) and a defence rated Hard (2) make the
    /// quest Hard.
    /// </summary>
    public QuestDifficultyLevel GetQuestDifficultyLevel(float attack, float defence, QuestGroupData row) =>
        (QuestDifficultyLevel)Math.Max(
            (int)Rate(attack, row.RequiredPowerMin, row.RequiredPowerMax), (int)Rate(defence, row.RequiredDefenceMin, row.RequiredDefenceMax));

    /// <summary>
    /// Without a row or a character there is nothing to compare, and Normal is the answer.
    /// </summary>
    public QuestDifficultyLevel GetQuestDifficultyLevelOfPlayer(QuestGroupData? row) =>
        row is not null && Character is { } character ? GetQuestDifficultyLevel(character.TotalAttack, character.TotalDefence, row) : QuestDifficultyLevel.Normal;

    /// <summary>
    /// Rates a single value, so attack and defence can have different colours although the quest
    /// has one level.
    /// </summary>
    public Color GetRequiredStatusColor(float current, float min, float max) => GetDifficultyTextColor(Rate(current, min, max));

    public Color GetQuestDifficultyAttackColor(float attack, QuestGroupData row) => GetRequiredStatusColor(attack, row.RequiredPowerMin, row.RequiredPowerMax);

    public Color GetQuestDifficultyAttackColor(float attack, float min, float max) => GetRequiredStatusColor(attack, min, max);

    public Color GetQuestDifficultyDefenceColor(float defence, QuestGroupData row) => GetRequiredStatusColor(defence, row.RequiredDefenceMin, row.RequiredDefenceMax);

    public Color GetQuestDifficultyDefenceColor(float defence, float min, float max) => GetRequiredStatusColor(defence, min, max);

    public Sprite? GetDifficultySprite(float attack, float defence, QuestGroupData row) => GetQuestLevelIcon(GetQuestDifficultyLevel(attack, defence, row));

    /// <summary>
    /// A value outside the enum gives an empty text here, and white in GetDifficultyTextColor.
    /// </summary>
    public string GetDifficultyText(QuestDifficultyLevel level) => level switch
    {
        QuestDifficultyLevel.Easy => TextEnum.IndunManager_100039.Text(),
        QuestDifficultyLevel.Normal => TextEnum.IndunManager_100040.Text(),
        QuestDifficultyLevel.Hard => TextEnum.IndunManager_100041.Text(),
        _ => "",
    };

    public string GetDifficultyText(float attack, float defence, QuestGroupData row) => GetDifficultyText(GetQuestDifficultyLevel(attack, defence, row));

    public Color GetDifficultyTextColor(QuestDifficultyLevel level) => level switch
    {
        QuestDifficultyLevel.Easy => EasyLevelColor,
        QuestDifficultyLevel.Normal => NormalLevelColor,
        QuestDifficultyLevel.Hard => HardLevelColor,
        _ => Color.White,
    };

    public Color GetDifficultyTextColor(float attack, float defence, QuestGroupData row) => GetDifficultyTextColor(GetQuestDifficultyLevel(attack, defence, row));

    public Sprite? GetQuestLevelIcon(QuestDifficultyLevel level) => SpriteAt(m_questLevelIcon, (int)level);

    public Sprite? GetQuestLevelLimitIcon() => GameResourceManager.instance.GetSpriteFromPool(m_questLevelLimit);

    /// <summary>
    /// Dungeon and infiltration share one image, and both scroll types are shown as events. Event
    /// types not named here depend on IsEventQuest in the last arm; what that refuses becomes None.
    /// </summary>
    public QuestTypeImage GetQuestImageType(QUEST_TYPE type) => type switch
    {
        QUEST_TYPE.MAIN => QuestTypeImage.MAIN,
        QUEST_TYPE.SUB => QuestTypeImage.SUB,
        QUEST_TYPE.REPEATABLE => QuestTypeImage.Repetition,
        QUEST_TYPE.DAILY => QuestTypeImage.Daily,
        QUEST_TYPE.DUNGEON or QUEST_TYPE.INFILTRATION => QuestTypeImage.Special,
        QUEST_TYPE.REPEATABLE_SCROLL or QUEST_TYPE.REPEATABLE_FORCE_COMPLETE_SCROLL => QuestTypeImage.InGameEvent,
        QUEST_TYPE.AWAKEN => QuestTypeImage.Awaken,
        _ => IsEventQuest(type) ? QuestTypeImage.InGameEvent : QuestTypeImage.None,
    };

    public Sprite? GetQuestTypeSprite(QUEST_TYPE type) => SpriteAt(m_questTypeSprites, (int)GetQuestImageType(type));

    public Sprite? GetQuestTitleIcon(QUEST_TYPE type) => SpriteAt(m_questTitleIcon, (int)GetQuestImageType(type));

    public Sprite? GetQuestMapIcon(QUEST_TYPE type) => SpriteAt(m_questMapIcon, (int)GetQuestImageType(type));

    /// <summary>
    /// The pattern keeps None, which is -1, from being used as an index. DAILY, for example, gives
    /// 4 and so the fifth colour.
    /// </summary>
    public Color GetQuestTitleColor(QUEST_TYPE type) =>
        (int)GetQuestImageType(type) is >= 0 and var image ? m_questTitleColor[image] : Color.White;

    /// <param name="addCode">Puts the name of the quest's type before it.</param>
    public string GetQuestTitleText(QuestGroupData? row, bool truncate, bool addCode)
    {
        if (row is null)
            return "";

        // A main quest takes its text from the table and ignores truncate.
        var title = row.QuestType == QUEST_TYPE.MAIN ? QuestGroupDataTable.instance.GetMainQuestStepAndName(row)
            : truncate ? UtilCode.Truncate(row.QuestGroupName, TitleWidth)
            : row.QuestGroupName;
        // The prefix is added after the truncation, so it doesn't count towards TitleWidth.
        return addCode ? $"{(PrefixOf(row.QuestType)).Text()} {title}" : title;
    }

    public void SetQuestTitleText(Label label, QuestGroupData row, bool truncate, bool addCode) =>
        (label.Text, label.Color) = (GetQuestTitleText(row, truncate, addCode), GetQuestTitleColor(row.QuestType));

    /// <summary>
    /// Asks for the whole title, because the label's lines set the limit here, with the prefix
    /// included. The colour is left as it is; SetQuestTitleFit sets it too.
    /// </summary>
    public void SetQuestTitleTextFit(Label label, QuestGroupData row, int truncateLine, bool addCode) =>
        UtilCode.Truncate(label, GetQuestTitleText(row, truncate: false, addCode), truncateLine, "...");

    public void SetQuestTitleFit(Label label, QuestGroupData row, int truncateLine, bool addCode)
    {
        SetQuestTitleTextFit(label, row, truncateLine, addCode);
        label.Color = GetQuestTitleColor(row.QuestType);
    }

    /// <summary>
    /// Takes channels from 0 to 255 and scales them to 0 to 1. The f matters: whole-number division
    /// would turn 250 / 255 into 0.
    /// </summary>
    private static Color Rgb(int red, int green, int blue) => new(red / 255f, green / 255f, blue / 255f);

    /// <summary>
    /// ElementAtOrDefault gives null for -1 and for an index past the end, so None leads to no
    /// sprite instead of an exception.
    /// </summary>
    private static Sprite? SpriteAt(string[] names, int index) =>
        names.ElementAtOrDefault(index) is { } name ? GameResourceManager.instance.GetSpriteFromPool(name) : null;

    /// <summary>
    /// Both bounds belong to Normal. For a range of 100 to 200, 99 is Hard, 100 and 200 are Normal,
    /// and 201 is Easy.
    /// </summary>
    private static QuestDifficultyLevel Rate(float value, float min, float max) =>
        value < min ? QuestDifficultyLevel.Hard : value <= max ? QuestDifficultyLevel.Normal : QuestDifficultyLevel.Easy;

    /// <summary>
    /// The event variants of sub, repeatable and daily quests share the prefix of the plain type,
    /// even where their icon differs. Types not named here get one common text.
    /// </summary>
    private static TextEnum PrefixOf(QUEST_TYPE type) => type switch
    {
        QUEST_TYPE.MAIN => TextEnum.QUEST_PREFIX_MAIN,
        QUEST_TYPE.SUB or QUEST_TYPE.SUB_EVENT => TextEnum.QUEST_PREFIX_SUB,
        QUEST_TYPE.REPEATABLE or QUEST_TYPE.REPEATABLE_EVENT => TextEnum.QUEST_PREFIX_REPEATABLE,
        QUEST_TYPE.DAILY or QUEST_TYPE.DAILY_EVENT => TextEnum.QUEST_PREFIX_DAILY,
        QUEST_TYPE.DUNGEON => TextEnum.QUEST_PREFIX_DUNGEON,
        QUEST_TYPE.INFILTRATION => TextEnum.QuestManager_10000099,
        _ => TextEnum.QuestManager_10000096,
    };
}

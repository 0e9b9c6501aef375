/*
 * Writes characters, items and rewards as link tags, reads the tags back into objects, and opens
 * what a clicked link leads to. A tag names its kind and lists its fields with commas between
 * them; the kind decides which reader takes the fields. Fields are known by position alone, so the
 * writer and the reader of a kind must change together, along with the count that is passed to
 * LinkFields. GetContents_TBL_TEXT uses the same writers for arguments of server texts and wraps
 * their tags in a colour.
 */
using System.Globalization;
using Engine;

// A link is a tag in the text whose value lists the fields of a character, an item or a reward.
public static partial class UtilCode
{
    /// <summary>
    /// Written without the leading #, which Colored adds.
    /// </summary>
    private const string PlainItemColor = "E4E0C1FF", WhiteLinkColor = "FFFFFFFF";

    /// <summary>
    /// Both numbers must be set, the realm one of the two named, and the nick neither null nor
    /// empty; otherwise the callers get plain text without a tag.
    /// </summary>
    public static bool CanMakeChatLinkString(ChatCharacterInfo info) =>
        info is { charNo: not 0, userNo: not 0, realm: E_REALM.TARSK or E_REALM.HOLLIN, charNick.Length: > 0 };

    /// <summary>The bare name of one who cannot be linked.</summary>
    public static string MakeChatLinkString(ChatCharacterInfo info) => CanMakeChatLinkString(info)
        ? LinkTag("chatcharacterinfo", info.charNo, info.userNo, info.charNick, (int)info.realm, info.charIndex, info.charLv, info.guildNo, info.ArenaColosseumLeagueIndex)
        : info.charNick ?? "";

    public static string MakeChatLinkString(CharacterInfoSummary info) => MakeChatLinkString(ChatCharacterInfo.Create(info));

    public static string MakeChatLinkString(ChatSender sender) => MakeChatLinkString(ChatCharacterInfo.Create(sender));

    /// <summary>
    /// Writes fourteen fields in the order in which ReadItemLink takes them. Each array goes
    /// through WriteCounted, which puts blanks between its values, so that it stays a single field
    /// when the tag is split at commas.
    /// </summary>
    public static string MakeChatLinkString(InvenItem value) => LinkTag(
        "invenitem", value.itemSerial, value.ownerCharNo, value.dwItemIndex, value.wStackCnt, value.nLv, value.i64Exp, value.byOverLv, WriteCounted(value.pOptionIndex),
        WriteCounted(value.bonusOptions), value.nEpochTimeExpire, value.isLock, value.passiveSkillLevel, value.magicEnchantLv, WriteCounted(value.soulStoneSocketArr));

    public static string MakeChatLinkString(Reward value) => LinkTag("reward", (int)value.type, value.refIndex, value.amount);

    /// <summary>What a chat link leads to, and the word that it shows; null when the kind is no link.</summary>
    /// <exception cref="FormatException">The fields are not those of the kind.</exception>
    public static object? MakeChatLinkObject(string str, string chatLinkString, out string noun)
    {
        // The kind is compared in lower case, so its spelling in the tag may vary in case.
        switch (str.ToLowerInvariant())
        {
            case "chatcharacterinfo":
                var character = ReadCharacterLink(LinkFields(chatLinkString, 8));
                noun = character.charNick;
                return character;
            case "invenitem":
                var item = ReadItemLink(LinkFields(chatLinkString, 14));
                // The tag holds no name for an item: the word comes from the client's item built
                // from the fields, and is empty when none can be built.
                noun = InvenItemClient.Create(item)?.item_name ?? "";
                return item;
            case "reward":
                var fields = LinkFields(chatLinkString, 3);
                var reward = new Reward { type = (E_REWARD_TYPE)fields[0].ToInt32(), refIndex = fields[1].ToUInt32(), amount = fields[2].ToUInt32() };
                noun = LinkedReward(reward)?.item_name ?? "";
                return reward;
            default:
                noun = "";
                return null;
        }
    }

    /// <summary>Opens what a link leads to. False for the player's own character and for what is no link.</summary>
    public static bool ShowLinkPopup(object? info, bool isUnique)
    {
        // An info of null, which MakeChatLinkObject returns for an unknown kind, ends in the
        // default case and counts as no link. The flag isUnique matters only to the two kinds of
        // character, where it goes along with the request.
        switch (info)
        {
            case ChatCharacterInfo character:
                return AskForCharacter(character.realm, character.userNo, character.charNo, isUnique);
            case ChatPartyCharacterInfo member:
                return AskForCharacter(member.realm, member.userNo, member.charNo, isUnique);
            case InvenItem item:
                UI_ChatLinkPopup.Show(InvenItemClient.Create(item));
                return true;
            case Reward reward:
                UI_RewardPopupUtility.ShowPopup(LinkedReward(reward), 0, enableLinkToContents: false, null);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Grades 5 to 7 have colours of their own; other grades and a missing item get the plain one.
    /// The first character of the table's colour is cut off because Colored writes the # itself.
    /// </summary>
    public static string GetChatItemColor(ItemDataBlock.Handle getItem) =>
        getItem.IsNotNull && getItem.grade is >= 5 and <= 7 ? ItemDataTable.GetGradeColorHexString(getItem.grade)[1..] : PlainItemColor;

    /// <summary>What takes the place of an argument in a text that the server names.</summary>
    public static string GetContents_TBL_TEXT(string name, ChatLinkObject arg) => name.ToLowerInvariant() switch
    {
        "integer" => arg.intValue.ToString(CultureInfo.InvariantCulture),
        "string" => arg.stringValue,
        "characterinfosummary" => Colored(WhiteLinkColor, MakeChatLinkString(arg.characterInfoSummary)),
        "invenitem" => Colored(ItemColorOf(arg.invenItem.dwItemIndex), MakeChatLinkString(arg.invenItem)),
        "reward" => Colored(arg.reward.type == E_REWARD_TYPE.ITEM ? ItemColorOf(arg.reward.refIndex) : WhiteLinkColor, MakeChatLinkString(arg.reward))
            + (arg.reward.isUnique ? " " + TextDataTable.instance.GetTextFormat(TextEnum.QuestManager_17005354, arg.reward.amount) : ""),
        var other => $"chat string error({other}).",
    };

    /// <summary>
    /// A reward of type 1, index 205 and amount 3 gives the value 1,205,3 after the kind and an
    /// equals sign. A null field is written as nothing but keeps its comma, so the fields behind it
    /// stay in place.
    /// </summary>
    private static string LinkTag(string kind, params ReadOnlySpan<object?> fields) => $"<{kind}={string.Join(',', fields)}>";

    /// <summary>
    /// Puts the count first: the values 7 and 9 become "2 7 9". Null and an empty array both become
    /// "0", so null comes back from ReadCounted as an empty array.
    /// </summary>
    private static string WriteCounted<T>(T[]? values) => values is null or [] ? "0" : $"{values.Length} {string.Join(' ', values)}";

    private static string Colored(string color, string text) => $"<color=#{color}>{text}</color>";

    private static string ItemColorOf(uint itemIndex) => GetChatItemColor(ItemDataTable.instance.GetItemFromPool(itemIndex));

    private static RewardItem? LinkedReward(Reward reward) => RewardItem.CreateRewardItem(reward, CharacterManager.instance.SelectedCharacterIndex.Value);

    /// <summary>
    /// Fields beyond the count are let through and ignored by the readers; too few raise the
    /// exception here, before a reader could index past the end.
    /// </summary>
    private static string[] LinkFields(string value, int count) =>
        value.Split(',') is var fields && fields.Length >= count ? fields : throw new FormatException($"the link \"{value}\" has fewer than {count} fields");

    /// <summary>
    /// Reverses WriteCounted. "2 7 9" splits into three pieces; the count 2 is below 3, so the
    /// pieces 7 and 9 are read. "0" gives an empty array. A negative count, or one with too few
    /// values behind it, throws; values beyond the count are ignored.
    /// </summary>
    private static T[] ReadCounted<T>(string field, Converter<string, T> read)
    {
        var pieces = field.Split(' ');
        return pieces[0].ToInt32() is >= 0 and var count && count < pieces.Length
            ? System.Array.ConvertAll(pieces[1..(count + 1)], read)
            : throw new FormatException($"\"{field}\" does not hold as many values as it says");
    }

    private static ChatCharacterInfo ReadCharacterLink(string[] fields) => new()
    {
        charNo = fields[0].ToInt64(),
        userNo = fields[1].ToInt64(),
        charNick = fields[2],
        realm = (E_REALM)fields[3].ToInt32(),
        charIndex = fields[4].ToUInt32(),
        charLv = fields[5].ToInt32(),
        guildNo = fields[6].ToInt64(),
        ArenaColosseumLeagueIndex = fields[7].ToUInt32(),
    };

    /// <summary>
    /// Takes the fields by the positions that MakeChatLinkString for an InvenItem gives them. A
    /// stack that does not fit a ushort, such as 70000, throws. The polish options are not part of
    /// the tag and are set to three zeros.
    /// </summary>
    private static InvenItem ReadItemLink(string[] fields) => new()
    {
        itemSerial = fields[0].ToInt32(),
        ownerCharNo = fields[1].ToInt64(),
        dwItemIndex = fields[2].ToUInt32(),
        wStackCnt = ushort.TryParse(fields[3], out var stack) ? stack : throw new FormatException($"\"{fields[3]}\" is no size of a stack"),
        nLv = fields[4].ToInt32(),
        i64Exp = fields[5].ToInt64(),
        byOverLv = fields[6].ToByte(),
        pOptionIndex = ReadCounted(fields[7], static value => value.ToUInt32()),
        bonusOptions = ReadCounted(fields[8], static value => value.ToByte()),
        nEpochTimeExpire = fields[9].ToInt32(),
        isLock = fields[10].ToBool(),
        passiveSkillLevel = fields[11].ToInt32(),
        magicEnchantLv = fields[12].ToByte(),
        soulStoneSocketArr = ReadCounted(fields[13], static value => value.ToInt32()),
        polishOptionIndex = new uint[3],
    };

    /// <summary>
    /// True means only that the request was sent, not that anything is shown yet. Nothing is sent
    /// while there is no player, or for a number that belongs to the player.
    /// </summary>
    private static bool AskForCharacter(E_REALM realm, long userNo, long charNo, bool isUnique)
    {
        if (!PlayerSide.Player.Exists() || CharacterManager.instance.IsPlayerNumber(charNo))
            return false;

        ChatManager.instance.Send_CS_ChatLinkCharacter(realm, userNo, charNo, isUnique);
        return true;
    }
}

/// <summary>What any player may see of another one's character.</summary>
public struct PublicCharacter : ISerializer<PublicCharacter>
{
    public long charNo;
    public uint charIndex;
    public string charNick;
    public ushort[] form;
    public int lv;
    public int rptlv;
    public StatusList statusPreset;
    public Share.CharacterPreset characterPreset;
    public CharSkill charSkill;
    public InvenItem[] itemList;
    public InvenItem[] costumeList;
    public InvenItem[] petList;
    public EthosAttachment ethosAttachment;
    public InvenItem[] ethosSocketItemArr;
    public InvenItem[] soulItemList;
    public InvenItem[] soulStones;
    public uint arenaColosseumLeagueIndex;
    public uint arenaPvpLeagueIndex;
    public string guildName;
    public byte guildMemberType;
    public E_TIER_ICON_SHOW_TYPE tierIconShowType;
    public MoonstoneSlotPublicInfo[] moonstoneSlots;
    public SoulSphereEquip soulSphereEquip;

    /// <summary>
    /// The same calls read and write, so their order and widths are the wire format. Adding,
    /// dropping or swapping one shifts whatever follows.
    /// </summary>
    public void Serialize(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref charIndex);
        se.Serialize(ref charNick);
        se.Serialize(ref form, (int)E_CHARACTER_FORM.MAX);
        se.Serialize(ref lv);
        se.Serialize(ref rptlv);
        statusPreset.Serialize(se);
        characterPreset.Serialize(se);
        charSkill.Serialize(se);
        // This count travels as one byte, not as the int that SerializeItems uses, so the list
        // cannot go through that method and carries at most 255 entries.
        var itemCount = (byte)(itemList?.Length ?? 0);
        se.Serialize(ref itemCount);
        // On reading, itemCount now holds the number from the stream, which is why the count has
        // to go before the records.
        se.SerializeRecords(ref itemList!, itemCount);
        SerializeItems(se, ref costumeList);
        SerializeItems(se, ref petList);
        ethosAttachment.Serialize(se);
        SerializeItems(se, ref ethosSocketItemArr);
        SerializeItems(se, ref soulItemList);
        // SerializeVector gets no count from here, unlike the lists above. The two ways are not
        // interchangeable without changing the format.
        se.SerializeVector(ref soulStones);
        se.Serialize(ref arenaColosseumLeagueIndex);
        se.Serialize(ref arenaPvpLeagueIndex);
        se.Serialize(ref guildName);
        se.Serialize(ref guildMemberType);
        PackHelper.Serialize(se, ref tierIconShowType);
        se.SerializeVector(ref moonstoneSlots);
        soulSphereEquip.Serialize(se);
    }

    /// <summary>
    /// Puts an int count before the records; a null array is written as count 0. Three pets give
    /// the number 3 and then three records. On reading, the count worked out first is replaced by
    /// the one from the stream.
    /// </summary>
    private static void SerializeItems(Serializer se, ref InvenItem[] items)
    {
        var count = items?.Length ?? 0;
        se.Serialize(ref count);
        se.SerializeRecords(ref items!, count);
    }
}

/// <summary>An ethos weapon and what is set into its sockets, by item serials.</summary>
public partial struct EthosAttachment : ISerializer<EthosAttachment>
{
    /// <summary>
    /// Has to be a constant, because the attribute on socketItems takes it as an argument.
    /// </summary>
    private const int SocketCount = 4;

    public int mainItemSe;
    public short selectedSocketIdx;
    [Count(SocketCount)] public int[] socketItems;
}

/// <summary>An opponent that the arena has found.</summary>
public partial struct ArenaCharMatchChar : ISerializer<ArenaCharMatchChar>
{
    public long userNo;
    public int matchScore;
    public PublicCharacter publicCharacter;
}

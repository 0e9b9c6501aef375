/// <summary>What only one kind of actor has in its <see cref="ActorInfo"/>.</summary>
public interface IActorInfoDetail
{
    /// <summary>
    /// Serves both directions: fields go in by ref, so the same calls write them or fill them, and
    /// their order is the wire format.
    /// </summary>
    void Serialize(Serializer se);
}

/// <summary>An actor as the server describes it to those who see it.</summary>
public sealed class ActorInfo
{
    public const int SHIFT_BASE = 1;
    /// <summary>
    /// Each flag is 1 shifted by the type's number, so MOB gives 1 &lt;&lt; 1 = 2 and FIELD_BOSS 1
    /// &lt;&lt; 4 = 16. Several kinds fit into one mask with a bitwise or.
    /// </summary>
    public const int TYPE_FLAG_PLAYER = SHIFT_BASE << (int)Type.PLAYER;
    public const int TYPE_FLAG_MOB = SHIFT_BASE << (int)Type.MOB;
    public const int TYPE_FLAG_BOT = SHIFT_BASE << (int)Type.BOT;
    public const int TYPE_FLAG_HARVEST = SHIFT_BASE << (int)Type.HARVEST;
    public const int TYPE_FLAG_FIELD_BOSS = SHIFT_BASE << (int)Type.FIELD_BOSS;

    /// <summary>
    /// These numbers travel in the packet and also set the flag bits above, so renumbering a member
    /// changes both.
    /// </summary>
    public enum Type : byte
    {
        PLAYER = 0,
        MOB = 1,
        BOT = 2,
        HARVEST = 3,
        FIELD_BOSS = 4,
        CONTROLLABLE_OBJ = 5,
    }

    public uint actorId;
    public Pos3D pos;
    public uint maxHp;

    /// <summary>0 for the dead.</summary>
    public uint currHp;
    public StatusList status;
    /// <summary>
    /// How many entries of StateList travel. It is sent first because a reader needs it before the
    /// records.
    /// </summary>
    public ushort stateCount;
    public StateInfo[] StateList = [];

    /// <summary>Actors with the same value are on one side.</summary>
    public long idFriendFoe;
    public E_SQUAD_TYPE squadType;
    public long squadKey;
    public long partyKey;
    public Type type;
    /// <summary>
    /// When writing, its class must match type, because a reader chooses the class from type alone.
    /// </summary>
    public IActorInfoDetail? infoDetail;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref actorId);
        pos.Serialize(se);
        se.Serialize(ref maxHp);
        se.Serialize(ref currHp);
        status.Serialize(se);
        se.Serialize(ref stateCount);
        se.SerializeRecords(ref StateList, stateCount);
        se.Serialize(ref idFriendFoe);
        PackHelper.Serialize(se, ref squadType);
        se.Serialize(ref squadKey);
        se.Serialize(ref partyKey);
        // Has to come before the detail: for a new ActorInfo, NewDetail picks the class from the
        // type just read. A detail already set, as when writing, is used as it stands.
        PackHelper.Serialize(se, ref type);
        (infoDetail ??= NewDetail(type)).Serialize(se);
    }

    /// <summary>A 16-bit count, then the records.</summary>
    public static void SerializeList(Serializer se, ref short count, ref ActorInfo[] actors)
    {
        se.Serialize(ref count);
        // A negative count would skip both the resize and the loop below and pass for an empty
        // list, so it is refused here.
        if (count < 0)
            throw new InvalidDataException($"A list says it has {count} actors.");

        // The array only grows. With 8 slots and a count of 3 it stays 8 long, and slots 3 to 7
        // keep what they held, so users must stop at count and not at Length.
        if (actors.Length < count)
            System.Array.Resize(ref actors, count);
        // Slots that Resize added are null and get an object here, while filled slots are reused
        // and overwritten.
        for (var i = 0; i < count; i++)
            (actors[i] ??= new()).Serialize(se);
    }

    /// <summary>The length of an unknown detail is unknown too, so nothing after it could be read.</summary>
    private static IActorInfoDetail NewDetail(Type type) => type switch
    {
        Type.PLAYER => new PlayerActorInfo(),
        Type.MOB => new MobActorInfo(),
        Type.BOT => new BotActorInfo(),
        Type.HARVEST => new HarvestActorInfo(),
        Type.FIELD_BOSS => new FieldBossActorInfo(),
        Type.CONTROLLABLE_OBJ => new ControllableObjActorInfo(),
        _ => throw new InvalidDataException($"There is no actor type {type}."),
    };
}

/// <summary>A player's character, and how it is doing.</summary>
public sealed class PlayerActorInfo : IActorInfoDetail
{
    /// <summary>Of a character whom nobody plays: the number of the one whose client moves it, below zero.</summary>
    public long userNo;
    public string userNick = "";
    public E_REALM userRealm;
    public int currTitleIdx;
    public byte attackStateHoldingSecs;

    /// <summary>The scene's number × 10000 and that of the area.</summary>
    public int areaIndex;
    public int clientState;

    /// <summary>What the character rides; 0 for nothing.</summary>
    public uint embarkedControlObj;
    public FieldCharacter character;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref userNo);
        se.Serialize(ref userNick);
        PackHelper.Serialize(se, ref userRealm);
        se.Serialize(ref currTitleIdx);
        se.Serialize(ref attackStateHoldingSecs);
        se.Serialize(ref areaIndex);
        se.Serialize(ref clientState);
        se.Serialize(ref embarkedControlObj);
        character.Serialize(se);
    }
}

/// <summary>A character with everything that others see of it.</summary>
public struct FieldCharacter : ISerializer<FieldCharacter>
{
    /// <summary>
    /// No counts are sent for these arrays, so both ends must agree on the numbers. Changing one
    /// shifts everything that follows in the packet.
    /// </summary>
    private const int EquipmentSlots = 14, CostumeSlots = 10, PetSlots = 1, SoulItemSlots = 2;
    /// <summary>
    /// Index in equipItems of the second piece that an avatar sends, the first being index 0.
    /// </summary>
    private const int LastEquipmentOfAvatars = 9;

    public long charNo;
    public uint dwCharacterIndex;
    /// <summary>
    /// Has E_CHARACTER_FORM.MAX entries, so a new form that raises MAX also lengthens the record.
    /// </summary>
    public ushort[] pForm;
    public int nLv;
    public long i64Exp;
    public StatusList status;
    public long guildNo;
    public string guildName;
    public E_GUILD_JOIN_REQ_TYPE joinReqType;

    /// <summary>Of an avatar only the weapon, the wings and the soul items travel.</summary>
    public bool isAvatarCharacter;
    public EquipPreset equipPreset;
    public CostumePreset costumePreset;
    public PetPreset petPreset;
    public SoulItemPreset soulItemPreset;
    public InvenItem[] equipItems;
    public InvenItem[] costumeItems;
    public InvenItem[] petItems;
    public InvenItem[] soulItems;
    public SkillPreset skillPreset;
    public SkillInfo[] specializeActiveSkill;
    public SkillInfo[] specializeChainSkill;
    public uint arenaColosseumLeagueIndex;
    public uint arenaPvpLeagueIndex;
    public E_TIER_ICON_SHOW_TYPE tierIconShowType;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref dwCharacterIndex);
        se.Serialize(ref pForm, (int)E_CHARACTER_FORM.MAX);
        se.Serialize(ref nLv);
        se.Serialize(ref i64Exp);
        status.Serialize(se);
        se.Serialize(ref guildNo);
        se.Serialize(ref guildName);
        PackHelper.Serialize(se, ref joinReqType);
        se.Serialize(ref isAvatarCharacter);
        // The flag is sent just before this, since a reader must know which of the two layouts
        // follows. A full character has four presets and 14 + 10 + 1 + 2 = 27 item slots, an
        // avatar one preset and 2 + 2 = 4.
        if (isAvatarCharacter)
        {
            SerializeAvatarItems(se);
        }
        else
        {
            equipPreset.Serialize(se);
            costumePreset.Serialize(se);
            petPreset.Serialize(se);
            soulItemPreset.Serialize(se);
            se.SerializeRecords(ref equipItems, EquipmentSlots);
            se.SerializeRecords(ref costumeItems, CostumeSlots);
            se.SerializeRecords(ref petItems, PetSlots);
            se.SerializeRecords(ref soulItems, SoulItemSlots);
        }
        skillPreset.Serialize(se);
        // The lengths 2 and 3 are fixed and not sent, like the slot counts above.
        se.SerializeRecords(ref specializeActiveSkill, 2);
        se.SerializeRecords(ref specializeChainSkill, 3);
        se.Serialize(ref arenaColosseumLeagueIndex);
        se.Serialize(ref arenaPvpLeagueIndex);
        PackHelper.Serialize(se, ref tierIconShowType);
    }

    /// <summary>
    /// Leaves costumeItems and petItems alone, so in a fresh record they are still null after an
    /// avatar was read. Check isAvatarCharacter before using them.
    /// </summary>
    private void SerializeAvatarItems(Serializer se)
    {
        // Takes all 14 slots though only two are sent, so that index 9 exists and each piece sits
        // where it would for a full character. In a new array the other slots stay at their
        // default.
        equipItems ??= new InvenItem[EquipmentSlots];
        equipItems[0].Serialize(se);
        equipItems[LastEquipmentOfAvatars].Serialize(se);
        soulItemPreset.Serialize(se);
        se.SerializeRecords(ref soulItems, SoulItemSlots);
    }
}

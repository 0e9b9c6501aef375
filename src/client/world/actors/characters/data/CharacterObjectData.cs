/*
 * Keeps the state of one character, partly in properties of its own and partly in m_fieldCharInfo,
 * the record in the server's form. SetFieldCharacterInfo replaces that record and puts on the
 * items, SetTableData then gives the class, SetCharacterStatusData the level, and
 * CalcStatusCurrent the final stats. Worn items and skills live in Preset. IsSelected and
 * IsPlayerCharacter compare CharacterNumber with the character manager on each read, so their
 * answers can change while the object lives.
 */
using Engine;

/// <summary>A player's character as data: who it is, what it wears and owns, and its stats. It outlives the figure in the scene.</summary>
public partial class CharacterObjectData : LivingObjectData
{
    /// <summary>
    /// Backs the server's level, the guild, the forms and the specialisation skills.
    /// SetFieldCharacterInfo replaces it as a whole, including what was set through those
    /// properties before.
    /// </summary>
    private FieldCharacter m_fieldCharInfo;
    /// <summary>
    /// Read only while the character is not the selected one; see MoonstoneEquipments.
    /// </summary>
    private AbstractMoonstoneEquipments? m_MoonstoneEquipments;

    /// <param name="inven">The bags of one of the account's own characters; others keep their worn items themselves.</param>
    public CharacterObjectData(InventoryOfCharacter? inven = null)
    {
        Preset = new(inven);
        // Gives StatusModify its entries before UpdateStatusCurrent first adds it to another
        // collection.
        StatusModify.SetItemRange(StatusCollection.Create());
    }

    public long UserNumber { get; set; }
    public long CharacterNumber { get; set; }
    public string CharacterNick { get; set; } = "";

    /// <summary>Its class; null before <see cref="SetTableData"/>.</summary>
    public CharacterDataRecord? Record { get; private set; }
    /// <summary>
    /// Comes from the record, so it changes with SetFieldCharacterInfo as well as with
    /// SetTableData.
    /// </summary>
    public int CharacterTableIndex => (int)m_fieldCharInfo.dwCharacterIndex;

    public CharacterPreset Preset { get; }
    public Equipments Equipments => Preset.Equipments;

    public SourceValue<long> Exp { get; } = new();
    public uint LastFieldMapIndex { get; set; }
    public int FreeEnchantLevel { get; set; }
    public int EnchantLevel => FreeEnchantLevel;
    public int ReputationLevel { get; set; }
    public int MatchScore { get; set; }

    public long Honor { get; set; }
    public long CharacterCash { get; set; }
    public long RelicPiece { get; set; }
    public long GuildMark { get; set; }
    public long ArenaCoin { get; set; }
    public long Emerald { get; set; }
    public long Sapphire { get; set; }
    public long SiegeWarPoint { get; set; }
    public int SiegeSpecialize { get; set; }

    /// <summary>0 for none.</summary>
    public uint ArenaPvpLeague { get; set; }
    public uint ArenaColosseumLeague { get; set; }
    public E_TIER_ICON_SHOW_TYPE TierIconShowType { get; set; }

    public SoulSphereAmplifyInformation SoulSphereAmplifyInfo { get; } = new();
    public WingCollectionInfomation WingCollectionInfo { get; } = new();
    public ItemSetInformation ItemSetInfo { get; } = new();
    public AttributeCollectionInfomation AttributeCollectionInfo { get; } = new();
    public PetCollectionInfomation PetCollectionInfo { get; } = new();

    /// <summary>
    /// Follows TitleIndex and is null for an index the table lacks; CalcStatus then adds no title
    /// stats.
    /// </summary>
    public CharacterTitleData? CharacterTitleData { get; private set; }

    /// <summary>0 for none.</summary>
    public int TitleIndex
    {
        get;
        set
        {
            field = value;
            CharacterTitleData = CharacterTitleDataTable.instance.ItemDictionary.GetValueOrDefault(value);
        }
    }

    /// <summary>
    /// The level in the record only. Setting it changes neither Level nor any stat, which is the
    /// work of SetCharacterStatusData.
    /// </summary>
    public int LevelFromServer
    {
        get => m_fieldCharInfo.nLv;
        set => m_fieldCharInfo.nLv = value;
    }

    public long GuildNo
    {
        get => m_fieldCharInfo.guildNo;
        set => m_fieldCharInfo.guildNo = value;
    }

    public string GuildName
    {
        get => m_fieldCharInfo.guildName ?? "";
        set
        {
            // The record must be written first, because RefreshGuildName reads the name back from
            // it.
            m_fieldCharInfo.guildName = value;
            RefreshGuildName();
        }
    }

    public E_GUILD_JOIN_REQ_TYPE GuildJoinType
    {
        get => m_fieldCharInfo.joinReqType;
        set => m_fieldCharInfo.joinReqType = value;
    }

    public string GuildDisplayName { get; private set; } = "";
    public E_GUILD_MEMBER_TYPE GuildMemberType { get; set; }

    public bool IsInfiltrator => false;

    /// <summary>
    /// The var pattern matches null as well, so Exists is the real test; without a manager the
    /// answer is false.
    /// </summary>
    public bool IsPlayerCharacter => CharacterManager.instance is var characters && characters.Exists()
        && characters.IsPlayerNumber(CharacterNumber);

    /// <summary>Those of the selected character are the moonstone manager's.</summary>
    public AbstractMoonstoneEquipments? MoonstoneEquipments => IsSelected ? MoonstoneManager.instance.MoonstoneEquipments : m_MoonstoneEquipments;

    /// <summary>
    /// A CharacterNumber of 0 means none was set. Without this test such an object would match a
    /// selected number of 0 and take over the selected character's moonstones and passives.
    /// </summary>
    private bool IsSelected => CharacterNumber != 0
        && CharacterManager.instance is var characters && characters.Exists() && characters.SelectedCharacterNumber.Value == CharacterNumber;

    /// <summary>
    /// Creates the array on first use, so GetForm gives 0 and SetForm has a place to write even
    /// before a record has arrived. GetForms bypasses this and can return null.
    /// </summary>
    private ushort[] Forms => m_fieldCharInfo.pForm ??= new ushort[(int)E_CHARACTER_FORM.MAX];

    public void SetMoonstoneEquipments(AbstractMoonstoneEquipments? value)
    {
        // The selected character's moonstones are read from the manager, so a value given for it
        // is ignored here and the stored one stays as it was.
        if (!IsSelected)
            m_MoonstoneEquipments = value;
    }

    /// <summary>
    /// Has to run after each change of the name in the record, since GuildDisplayName is stored and
    /// not derived on reading. Wolves becomes &lt;Wolves&gt;.
    /// </summary>
    public void RefreshGuildName() => GuildDisplayName = $"<{GuildName}>";

    public ushort[]? GetForms() => m_fieldCharInfo.pForm;

    public ushort GetForm(E_CHARACTER_FORM slot) => Forms[(int)slot];

    public void SetForm(E_CHARACTER_FORM slot, ushort formIndex) => Forms[(int)slot] = formIndex;

    /// <summary>
    /// The target must be at least as long as the record's array, or CopyTo throws. Without forms
    /// in the record the target stays unchanged.
    /// </summary>
    public void FillFormInfoToArray(ushort[] pForm) => m_fieldCharInfo.pForm?.CopyTo(pForm, 0);
}

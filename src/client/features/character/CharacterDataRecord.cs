/// <summary>A class of characters. Some awaken from others.</summary>
[Table("TBL_CHARACTER")]
public sealed partial class CharacterDataRecord
{
    /// <summary>
    /// The number that another row's PrecedeCharacterIndex points to, and the key of this class's
    /// node in CharacterDataTable. If a row names a preceding index that has no row, that class
    /// gets no tree node.
    /// </summary>
    [CSVFieldInfo("character_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("text_desc", Localize = true)] public string Description { get; set; } = "";

    /// <summary>As <see cref="E_REALM"/> counts.</summary>
    [CSVFieldInfo("realm")] public int Realm { get; set; }

    /// <summary>The template of its characters.</summary>
    [CSVFieldInfo("prefab_name")] public string PrefabFileName { get; set; } = "";
    [CSVFieldInfo("prefab_transform_name")] public string PrefabTransformFileName { get; set; } = "";
    [CSVFieldInfo("armor_type")] public ArmorTypes ArmorType { get; set; }

    /// <summary>A sprite; screens add what kind of it they want.</summary>
    [CSVFieldInfo("icon_emblem")] public string IconClassEmblem { get; set; } = "";
    [CSVFieldInfo("icon_portrait")] public string IconClassPortrait { get; set; } = "";
    [CSVFieldInfo("pvp_damage_rate")] public float PVPDamageRate { get; set; }
    [CSVFieldInfo("arena_pvp_damage_rate")] public float ArenaPVPDamageRate { get; set; }
    [CSVFieldInfo("levelup_effect")] public string LevelupEffect { get; set; } = "";
    [CSVFieldInfo("character_ani_file")] public string CharacterAniFilePath { get; set; } = "";
    /// <summary>
    /// 0 or less marks an unused entry. RefSkillIndexList leaves it out, so read the three through
    /// that list unless the exact column matters.
    /// </summary>
    [CSVFieldInfo("ref_skill_index_01")] public int RefSkillIndex01 { get; set; }
    [CSVFieldInfo("ref_skill_index_02")] public int RefSkillIndex02 { get; set; }
    [CSVFieldInfo("ref_skill_index_03")] public int RefSkillIndex03 { get; set; }
    /// <summary>
    /// Gathered by RefSpeIndexList under the same rule: only values above 0 count.
    /// </summary>
    [CSVFieldInfo("ref_spe_index_01")] public int RefSpeIndex01 { get; set; }
    [CSVFieldInfo("ref_spe_index_02")] public int RefSpeIndex02 { get; set; }
    [CSVFieldInfo("ref_spe_index_03")] public int RefSpeIndex03 { get; set; }
    /// <summary>
    /// Gathered by RefTransformSkillIndexList, again without values of 0 or less. The weapon and
    /// gear names below are collected separately and are not paired with these by position.
    /// </summary>
    [CSVFieldInfo("ref_transform_skill_index_01")] public int RefTransformSkillIndex01 { get; set; }
    [CSVFieldInfo("ref_transform_skill_index_02")] public int RefTransformSkillIndex02 { get; set; }
    [CSVFieldInfo("ref_transform_skill_index_03")] public int RefTransformSkillIndex03 { get; set; }
    /// <summary>
    /// The three weapon names are filed under the WEAPON slot of RefTransformPrefabNameMultiDic. A
    /// blank name is skipped, and if all three are blank the lookup gives an empty sequence for
    /// that slot, not an error.
    /// </summary>
    [CSVFieldInfo("ref_transform_skill_weapon_01")] public string RefTransformSkillWeapon01 { get; set; } = "";
    [CSVFieldInfo("ref_transform_skill_weapon_02")] public string RefTransformSkillWeapon02 { get; set; } = "";
    [CSVFieldInfo("ref_transform_skill_weapon_03")] public string RefTransformSkillWeapon03 { get; set; } = "";
    /// <summary>
    /// The gear names are filed under the TOP slot, with blank ones skipped in the same way.
    /// </summary>
    [CSVFieldInfo("ref_transform_skill_gear_01")] public string RefTransformSkillGear01 { get; set; } = "";
    [CSVFieldInfo("ref_transform_skill_gear_02")] public string RefTransformSkillGear02 { get; set; } = "";
    [CSVFieldInfo("ref_transform_skill_gear_03")] public string RefTransformSkillGear03 { get; set; } = "";

    /// <summary>The class that it awakens from; 0 for one to begin with.</summary>
    [CSVFieldInfo("precede_character_index")] public int PrecedeCharacterIndex { get; set; }
    /// <summary>
    /// The four steps count as a set in IsAwakenAttak: 11, 12, 13 and 14 make it true, while 11,
    /// 12, 13 and 0 make it false. A row must fill all four or the class is treated as having no
    /// basic attack of its own.
    /// </summary>
    [CSVFieldInfo("ref_skill_index_attack_1")] public int SkillIndexAttack1 { get; set; }
    [CSVFieldInfo("ref_skill_index_attack_2")] public int SkillIndexAttack2 { get; set; }
    [CSVFieldInfo("ref_skill_index_attack_3")] public int SkillIndexAttack3 { get; set; }
    [CSVFieldInfo("ref_skill_index_attack_4")] public int SkillIndexAttack4 { get; set; }
    [CSVFieldInfo("is_transform")] public bool IsTransform { get; set; }

    /// <summary>For the screens of awakening.</summary>
    [CSVFieldInfo("icon_emblem_awaken")] public string AwakenEmlemIcon { get; set; } = "";
    [CSVFieldInfo("image_awaken")] public string AwakenIamage { get; set; } = "";
    [CSVFieldInfo("persistent_effect")] public int PersistentEffectIndex { get; set; }
    /// <summary>
    /// The only source of RefTransformAttackSkillIndexList; the four SkillIndexAttack values do not
    /// enter that list.
    /// </summary>
    [CSVFieldInfo("ref_basic_attack")] public int RefBasicAttack { get; set; }

    /// <summary>2 takes the second of two forms of a word.</summary>
    [CSVFieldInfo("character_gender")] public int Gender { get; set; }

    /// <summary>The hero's name in stories.</summary>
    [CSVFieldInfo("character_default_name", Localize = true)] public string DefaultName { get; set; } = "";
    [CSVFieldInfo("character_voice", Localize = true)] public string Voice { get; set; } = "";
    [CSVFieldInfo("character_weapon", Localize = true)] public string Weapon { get; set; } = "";
    [CSVFieldInfo("specialize_seq")] public SpecializeCategory SpecializeSkillCategory { get; set; }

    /// <summary>What is seen in an empty slot.</summary>
    [CSVFieldInfo("ref_item_index_weapon")] public int RefItemIndexWeapon { get; set; }
    /// <summary>
    /// GetDefaultItemIndex returns this for the TOP slot. The column name is spelled with three
    /// p's, and it ties the property to the table, so change it only together with the table.
    /// </summary>
    [CSVFieldInfo("ref_item_index_uppper")] public int RefItemIndexUpper { get; set; }
    /// <summary>
    /// Returned for the BOTTOMS slot, whose name differs from the property's.
    /// </summary>
    [CSVFieldInfo("ref_item_index_lower")] public int RefItemIndexLower { get; set; }
    [CSVFieldInfo("ref_item_index_glove")] public int RefItemIndexGlove { get; set; }
    [CSVFieldInfo("ref_item_index_shoe")] public int RefItemIndexShoes { get; set; }
    /// <summary>
    /// Returned for the HEAD slot. A new default item needs both a column here and a case in
    /// GetDefaultItemIndex, or the slot gives 0.
    /// </summary>
    [CSVFieldInfo("ref_item_index_helmet")] public int RefItemIndexHelmet { get; set; }
    [CSVFieldInfo("ref_item_index_wing")] public int RefItemIndexWing { get; set; }
    /// <summary>
    /// Returned for the SUBWEAPON slot. A slot that GetDefaultItemIndex does not know also gives 0,
    /// so the caller cannot tell it from a class that wears nothing there.
    /// </summary>
    [CSVFieldInfo("ref_item_index_subweapon")] public int RefItemIndexSubWeapon { get; set; }
    [CSVFieldInfo("prefab_face")] public string PrefabFace { get; set; } = "";
    [CSVFieldInfo("prefab_hair")] public string PrefabHair { get; set; } = "";

    /// <summary>The skills that the class shows itself with.</summary>
    [CSVFieldInfo("showup_effectskill")] public int RefPreviewSkillEffect { get; set; }
    [CSVFieldInfo("showup_effectskill_2")] public int RefPreviewSkillEffect2 { get; set; }
    [CSVFieldInfo("showup_moviescene")] public int RefPreviewMovieScene { get; set; }

    /// <summary>What the camera looks at when it shows a part of the figure.</summary>
    [CSVFieldInfo("part_top_min")] public int PartTopMin { get; set; }
    [CSVFieldInfo("part_top_max")] public int PartTopMax { get; set; }
    [CSVFieldInfo("part_middle_min")] public int PartMiddleMin { get; set; }
    [CSVFieldInfo("part_middle_max")] public int PartMiddleMax { get; set; }
    [CSVFieldInfo("part_bottom_min")] public int PartBottomMin { get; set; }
    [CSVFieldInfo("part_bottom_max")] public int PartBottomMax { get; set; }
    [CSVFieldInfo("ref_haircolor_index")] public int RefHairColorIndex { get; set; }

    /// <summary>The dress in which the class is shown.</summary>
    [CSVFieldInfo("ref_preview_index")] public int RefPreviewIndex { get; set; }
    [CSVFieldInfo("ref_skincolor_index")] public int RefSkinColorIndex { get; set; }
    [CSVFieldInfo("ref_eyecolor_index")] public int RefEyeColorIndex { get; set; }

    /// <summary>The levels at which the slots open.</summary>
    [CSVFieldInfo("skill_slot_01_open_level")] public int SkillSlotOpenLevel01 { get; set; }
    /// <summary>
    /// The columns count from 1 but GetSkillSlotOpenLevel from 0, so this level answers to index 1.
    /// </summary>
    [CSVFieldInfo("skill_slot_02_open_level")] public int SkillSlotOpenLevel02 { get; set; }
    [CSVFieldInfo("skill_slot_03_open_level")] public int SkillSlotOpenLevel03 { get; set; }
    /// <summary>
    /// The last slot, index 3. Any other index, such as 4 or -1, gives level 0 and no exception, so
    /// callers should check the range before they take 0 for a slot that is open from the start.
    /// </summary>
    [CSVFieldInfo("skill_slot_04_open_level")] public int SkillSlotOpenLevel04 { get; set; }

    /// <summary>
    /// Built at the first read and then kept, so the three properties must be filled before that;
    /// later changes to them are not seen. Unused entries close up: 101, 0 and 103 give a list of
    /// 101 and 103, so a position in it does not tell the column. Callers share the one list and
    /// should not change it.
    /// </summary>
    public List<int> RefSkillIndexList => field ??= Positive(RefSkillIndex01, RefSkillIndex02, RefSkillIndex03);
    /// <summary>
    /// Kept and closed up like the list above, so its positions need not match those of
    /// RefSkillIndexList.
    /// </summary>
    public List<int> RefSpeIndexList => field ??= Positive(RefSpeIndex01, RefSpeIndex02, RefSpeIndex03);
    /// <summary>
    /// Empty, not null, for a class without transformation skills, so it can be looped over without
    /// a check.
    /// </summary>
    public List<int> RefTransformSkillIndexList => field ??= Positive(RefTransformSkillIndex01, RefTransformSkillIndex02, RefTransformSkillIndex03);
    /// <summary>
    /// Holds one entry at most, and none if RefBasicAttack is 0 or less. It is a list so that it
    /// can be handled like the other skill lists.
    /// </summary>
    public List<int> RefTransformAttackSkillIndexList => field ??= Positive(RefBasicAttack);

    /// <summary>The models that a preview of the transformation can show.</summary>
    public ILookup<E_CHARACTER_SOUL_ITEM_SLOT, string> RefTransformPrefabNameMultiDic => field ??= new (E_CHARACTER_SOUL_ITEM_SLOT Slot, string Name)[]
    {
        (E_CHARACTER_SOUL_ITEM_SLOT.WEAPON, RefTransformSkillWeapon01),
        (E_CHARACTER_SOUL_ITEM_SLOT.WEAPON, RefTransformSkillWeapon02),
        (E_CHARACTER_SOUL_ITEM_SLOT.WEAPON, RefTransformSkillWeapon03),
        (E_CHARACTER_SOUL_ITEM_SLOT.TOP, RefTransformSkillGear01),
        (E_CHARACTER_SOUL_ITEM_SLOT.TOP, RefTransformSkillGear02),
        (E_CHARACTER_SOUL_ITEM_SLOT.TOP, RefTransformSkillGear03),
    }.Where(model => model.Name != "").ToLookup(model => model.Slot, model => model.Name);

    /// <summary>For the slots 0 to 3.</summary>
    public int GetSkillSlotOpenLevel(int index) => index switch
    {
        0 => SkillSlotOpenLevel01,
        1 => SkillSlotOpenLevel02,
        2 => SkillSlotOpenLevel03,
        3 => SkillSlotOpenLevel04,
        _ => 0,
    };

    /// <summary>What the class wears there while the slot is empty; 0 for nothing.</summary>
    public int GetDefaultItemIndex(E_CHARACTER_EQUIP_SLOT slot) => slot switch
    {
        E_CHARACTER_EQUIP_SLOT.WEAPON => RefItemIndexWeapon,
        E_CHARACTER_EQUIP_SLOT.TOP => RefItemIndexUpper,
        E_CHARACTER_EQUIP_SLOT.BOTTOMS => RefItemIndexLower,
        E_CHARACTER_EQUIP_SLOT.GLOVES => RefItemIndexGlove,
        E_CHARACTER_EQUIP_SLOT.SHOES => RefItemIndexShoes,
        E_CHARACTER_EQUIP_SLOT.HEAD => RefItemIndexHelmet,
        E_CHARACTER_EQUIP_SLOT.WING => RefItemIndexWing,
        E_CHARACTER_EQUIP_SLOT.SUBWEAPON => RefItemIndexSubWeapon,
        _ => 0,
    };

    /// <summary>All four steps of the basic attack are its own.</summary>
    public bool IsAwakenAttak() => SkillIndexAttack1 != 0 && SkillIndexAttack2 != 0 && SkillIndexAttack3 != 0 && SkillIndexAttack4 != 0;

    /// <summary>
    /// Keeps the order and any duplicates and drops 0 and negative values: 5, 0, 5 gives 5, 5. Each
    /// call makes a new list, so the properties above do not share one with each other.
    /// </summary>
    private static List<int> Positive(params int[] indices) => [.. indices.Where(index => index > 0)];
}

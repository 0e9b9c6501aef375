/// <summary>An item's row in the source table. The game reads it through <see cref="ItemDataBlock.Handle"/>.</summary>
[Table("TBL_ITEM", CSVOnly = true)]
public sealed class ItemRawData
{
    /// <summary>
    /// The raw template, with its placeholders still in it. Only the ItemName getter fills them in.
    /// </summary>
    private string m_ItemName = "";
    private string m_ItemDescription = "";

    /// <summary>
    /// The string in each attribute names the column, and the property's name may differ, as with
    /// nextGradeItemIndex and next_item_index. Renaming a property leaves that string alone;
    /// changing the string changes which column is meant.
    /// </summary>
    [CSVFieldInfo("item_index", IsPrimaryKey = true)] public int Index { get; set; }

    [CSVFieldInfo("text_name", Localize = true)]
    public string ItemName
    {
        // Formatting on each read, not in the setter, means that the name and its arguments may be
        // assigned in either order. It also means that reading the property can give other text
        // than was assigned.
        get => StringUtil.StringFormat(m_ItemName, ItemNameParams);
        set => m_ItemName = value;
    }

    [CSVFieldInfo("text_desc", Localize = true)]
    public string ItemDescription
    {
        // Works as ItemName does, with its own arguments, so the two texts can take different
        // values.
        get => StringUtil.StringFormat(m_ItemDescription, ItemDescriptionParams);
        set => m_ItemDescription = value;
    }

    /// <summary>Format arguments, separated by "/".</summary>
    [CSVFieldInfo("text_name_params")] public string ItemNameParams { get; set; } = "";
    /// <summary>
    /// Goes through the same StringUtil.StringFormat as the name's arguments, so it is written in
    /// the same form.
    /// </summary>
    [CSVFieldInfo("text_desc_params")] public string ItemDescriptionParams { get; set; } = "";
    [CSVFieldInfo("type")] public E_ITEM_TYPE Type { get; set; }
    /// <summary>
    /// The over-level book sorts items into its weapon, armour and accessory tabs by this value,
    /// and its filters compare it exactly.
    /// </summary>
    [CSVFieldInfo("sub_type")] public E_ITEM_SUB_TYPE SubType { get; set; }

    /// <summary>Its meaning depends on the sub-type.</summary>
    [CSVFieldInfo("sub_type_ref_value")] public string SubTypeRefValue { get; set; } = "";

    /// <summary>What using, opening or combining it gives.</summary>
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    /// <summary>
    /// To be read together with RewardType; the number alone does not say what it refers to.
    /// </summary>
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("max_stack")] public int MaxStack { get; set; }
    /// <summary>
    /// Must be from 1 to 7 when it is passed to ItemOptionData.GetMinMaxByGrade, which throws for
    /// other grades.
    /// </summary>
    [CSVFieldInfo("grade")] public int grade { get; set; }
    [CSVFieldInfo("next_item_index")] public int nextGradeItemIndex { get; set; }
    [CSVFieldInfo("ref_item_set_index")] public int refSetItemIndex { get; set; }

    /// <summary>What composing it gives; 0 when it cannot be composed.</summary>
    [CSVFieldInfo("next_reward_random_index")] public int nextRewardRandomIndex { get; set; }

    /// <summary>The class that may use it, with those awakened from it; 0 for all.</summary>
    [CSVFieldInfo("ref_character_index")] public int refUsingCharacterClassIndex { get; set; }
    [CSVFieldInfo("ref_item_wiki_group_index")] public int refWikiGroupItemIndex { get; set; }
    [CSVFieldInfo("item_set_wiki_order")] public int setWikiOrder { get; set; }
    [CSVFieldInfo("limit_lv")] public int limitLv { get; set; }
    /// <summary>
    /// Bound to the selling price column. The bounds of the exchange cost are separate, in
    /// ExchangeCostMin and ExchangeCostMax.
    /// </summary>
    [CSVFieldInfo("price_sell")] public int price { get; set; }
    /// <summary>
    /// The five socket columns have no accessor by number in this class, so a caller names the one
    /// it wants.
    /// </summary>
    [CSVFieldInfo("soulstone_socket_type_1")] public int soulstone_socket_type_1 { get; set; }
    [CSVFieldInfo("soulstone_socket_type_2")] public int soulstone_socket_type_2 { get; set; }
    [CSVFieldInfo("soulstone_socket_type_3")] public int soulstone_socket_type_3 { get; set; }
    [CSVFieldInfo("soulstone_socket_type_4")] public int soulstone_socket_type_4 { get; set; }
    [CSVFieldInfo("soulstone_socket_type_5")] public int soulstone_socket_type_5 { get; set; }
    /// <summary>
    /// Keys of ItemOptionData rows. OptionIndex(i) reads these six by position from 0, so this one
    /// is i = 0 and OptionIndex6 is i = 5. A further column would have to be added to that method
    /// as well.
    /// </summary>
    [CSVFieldInfo("ref_option_index_1", FKPath = typeof(ItemOptionData))] public int OptionIndex1 { get; set; }
    [CSVFieldInfo("ref_option_index_2", FKPath = typeof(ItemOptionData))] public int OptionIndex2 { get; set; }
    [CSVFieldInfo("ref_option_index_3", FKPath = typeof(ItemOptionData))] public int OptionIndex3 { get; set; }
    [CSVFieldInfo("ref_option_index_4", FKPath = typeof(ItemOptionData))] public int OptionIndex4 { get; set; }
    [CSVFieldInfo("ref_option_index_5", FKPath = typeof(ItemOptionData))] public int OptionIndex5 { get; set; }
    [CSVFieldInfo("ref_option_index_6", FKPath = typeof(ItemOptionData))] public int OptionIndex6 { get; set; }
    /// <summary>
    /// Unlike the fixed options above, these six declare no FKPath, so nothing here ties their
    /// values to ItemOptionData rows. OptionIndex does not return them either.
    /// </summary>
    [CSVFieldInfo("ref_option_random_index_1")] public int ref_option_random_index_1 { get; set; }
    [CSVFieldInfo("ref_option_random_index_2")] public int ref_option_random_index_2 { get; set; }
    [CSVFieldInfo("ref_option_random_index_3")] public int ref_option_random_index_3 { get; set; }
    [CSVFieldInfo("ref_option_random_index_4")] public int ref_option_random_index_4 { get; set; }
    [CSVFieldInfo("ref_option_random_index_5")] public int ref_option_random_index_5 { get; set; }
    [CSVFieldInfo("ref_option_random_index_6")] public int ref_option_random_index_6 { get; set; }
    /// <summary>
    /// Three columns against six for the fixed and the random options, so a loop over those must
    /// not run on into these. They declare no FKPath either.
    /// </summary>
    [CSVFieldInfo("ref_option_polish_index_1")] public int OptionPolishIndex_1 { get; set; }
    [CSVFieldInfo("ref_option_polish_index_2")] public int OptionPolishIndex_2 { get; set; }
    [CSVFieldInfo("ref_option_polish_index_3")] public int OptionPolishIndex_3 { get; set; }
    /// <summary>
    /// The same enum that ItemDataTable.GetByMarketExchangeType takes to collect items.
    /// </summary>
    [CSVFieldInfo("exchange_type")] public E_EXCHANGE_TYPE ExchangeType { get; set; }
    /// <summary>
    /// To be read together with ExchangeType, as CommissionRefIndex is with CommissionType.
    /// </summary>
    [CSVFieldInfo("exchange_ref_index")] public int ExchangeRefIndex { get; set; }
    [CSVFieldInfo("commission_type")] public E_COMMISSION_TYPE CommissionType { get; set; }
    [CSVFieldInfo("commission_ref_index")] public int CommissionRefIndex { get; set; }
    [CSVFieldInfo("exchange_cost_min")] public int ExchangeCostMin { get; set; }
    [CSVFieldInfo("exchange_cost_max")] public int ExchangeCostMax { get; set; }

    /// <summary>The hair colour that a head costume imposes; 0 for none.</summary>
    [CSVFieldInfo("cover_avatar_color_fix")] public int CoverAvatarColorFix { get; set; }
    /// <summary>
    /// This column and the eight after it refer to Skill rows. The evade, attack and numbered
    /// skills are separate groups, each with its own columns.
    /// </summary>
    [CSVFieldInfo("ref_skill_index_evade", FKPath = typeof(Skill))] public int RefSkillIndexEvade { get; set; }
    [CSVFieldInfo("ref_skill_index_attack_1", FKPath = typeof(Skill))] public int refSkillIndexAttack1 { get; set; }
    [CSVFieldInfo("ref_skill_index_attack_2", FKPath = typeof(Skill))] public int refSkillIndexAttack2 { get; set; }
    [CSVFieldInfo("ref_skill_index_attack_3", FKPath = typeof(Skill))] public int refSkillIndexAttack3 { get; set; }
    [CSVFieldInfo("ref_skill_index_attack_4", FKPath = typeof(Skill))] public int refSkillIndexAttack4 { get; set; }
    [CSVFieldInfo("ref_skill_index_1", FKPath = typeof(Skill))] public int refSkillIndex1 { get; set; }
    [CSVFieldInfo("ref_skill_index_2", FKPath = typeof(Skill))] public int refSkillIndex2 { get; set; }
    [CSVFieldInfo("ref_skill_index_3", FKPath = typeof(Skill))] public int refSkillIndex3 { get; set; }
    [CSVFieldInfo("ref_skill_index_4", FKPath = typeof(Skill))] public int refSkillIndex4 { get; set; }
    /// <summary>
    /// These four refer to SkillPassive, not to Skill, so an index from the columns above must not
    /// be looked up in the same table.
    /// </summary>
    [CSVFieldInfo("ref_skill_index_passive_1", FKPath = typeof(SkillPassive))] public int refSkillIndexPassive1 { get; set; }
    [CSVFieldInfo("ref_skill_index_passive_2", FKPath = typeof(SkillPassive))] public int refSkillIndexPassive2 { get; set; }
    [CSVFieldInfo("ref_skill_index_passive_3", FKPath = typeof(SkillPassive))] public int refSkillIndexPassive3 { get; set; }
    [CSVFieldInfo("ref_skill_index_passive_4", FKPath = typeof(SkillPassive))] public int refSkillIndexPassive4 { get; set; }

    /// <summary>The effect expression shown while it is worn.</summary>
    [CSVFieldInfo("state_effect")] public int stateEffect { get; set; }
    [CSVFieldInfo("filter_index")] public int filterIndex { get; set; }
    /// <summary>
    /// Starts as an empty string, as the other text columns do, so a row that leaves it unset
    /// yields "" and not null.
    /// </summary>
    [CSVFieldInfo("prefab_name")] public string PrefabName { get; set; } = "";
    [CSVFieldInfo("icon_name", IsSprite = true)] public string IconName { get; set; } = "";

    /// <summary>A background for items of grade 7 and ethos weapons from grade 4 on.</summary>
    [CSVFieldInfo("converted_icon_name", IsSprite = true)] public string ConvertedItemName { get; set; } = "";
    [CSVFieldInfo("aniclip_container_name")] public string AniClipContainerName { get; set; } = "";
    [CSVFieldInfo("max_use_count")] public int MaxUseCount { get; set; }

    /// <summary>Not 0 when it may be used in the lobby too.</summary>
    [CSVFieldInfo("none_field_use")] public int NoneFieldUse { get; set; }

    /// <summary>The pieces that one combine takes.</summary>
    [CSVFieldInfo("use_particle_num")] public int UseParticleNum { get; set; }
    [CSVFieldInfo("item_overlv_limit")] public int EssenceOverLvCntLimit { get; set; }
    [CSVFieldInfo("expire_time_type")] public E_ITEM_EXPIRE_TIME_TYPE eExpireItemType { get; set; }
    /// <summary>
    /// To be read together with eExpireItemType; the number alone does not say how the time is
    /// counted.
    /// </summary>
    [CSVFieldInfo("expire_time_value")] public float ExpireTimeValue { get; set; }
    /// <summary>
    /// A short, unlike the other numeric columns, so the table's values must stay within 32767.
    /// </summary>
    [CSVFieldInfo("rarity")] public short Rarity { get; set; }
    [CSVFieldInfo("item_overlv_index")] public int ItemOverLevelIndex { get; set; }
    [CSVFieldInfo("compose_both_attribute_rate_group_id")] public int ComposeBothAttributeRateGroupID { get; set; }
    [CSVFieldInfo("compose_either_attribute_rate_group_id")] public int ComposeEitherAttributeRateGroupID { get; set; }
    [CSVFieldInfo("compose_neither_attribute_rate_group_id")] public int ComposeNeitherAttributeRateGroupID { get; set; }
    /// <summary>
    /// One cell holds several numbers: "12/15" becomes an array of 12 and 15. The default is an
    /// empty array, so a loop over it needs no null check.
    /// </summary>
    [CSVFieldInfo("craft_index_group", Separator = '/')] public int[] CraftGroupIndex { get; set; } = [];

    /// <summary>The fixed options from 0 to 5; 0 for none.</summary>
    public int OptionIndex(int i) => NumberedColumns.Pick(i, OptionIndex1, OptionIndex2, OptionIndex3, OptionIndex4, OptionIndex5, OptionIndex6);
}

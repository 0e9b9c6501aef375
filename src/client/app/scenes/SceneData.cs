using System.Globalization;
using Engine;

/// <summary>A place that the player can be in: a field, a town, a dungeon, the lobby. Its id is also called the map index.</summary>
[Table(SystemDefine.MAP_TABLE_FILENAME)]
public sealed partial class SceneData
{
    /// <summary>Up to <see cref="DimensionRaid"/> the server knows the scene; the later ones are the client's own.</summary>
    public enum SceneType
    {
        None = 0,
        Field = 1,
        Dungeon = 2,
        ArenaColosseum = 3,
        DungeonPartyRaid = 4,
        GuildWar = 5,
        Field_War = 6,
        SpecialDungeon = 7,
        RvR = 8,
        EternalSanctum = 9,
        EternalSanctum_Guild = 10,
        BattleField = 11,
        ArenaPvp = 12,
        GuildDungeon = 13,
        SiegeWar = 14,
        SiegeVisitField = 15,
        SiegeSkirmish = 16,
        GenocideDungeon = 17,
        GuildHall = 18,
        HolyWar = 19,
        Town = 20,
        DimensionRaid = 21,
        GameSystem = 10001,
        Lobby = 10002,
        TutorialIntro = 10003,
    }

    public sealed class SceneTypeComparer : IEqualityComparer<SceneType>
    {
        public static readonly SceneTypeComparer Comparer = new();

        public bool Equals(SceneType x, SceneType y) => x == y;

        public int GetHashCode(SceneType obj) => (int)obj;
    }

    /// <summary>The main order of scenes whose name has no number before it.</summary>
    private const int NoOrder = 99;

    private readonly Dictionary<int, MapObjectData> m_MapObjectDataDic = [];
    private E_ATTRIBUTE_OPTION_TYPE? m_AttributeType;

    [CSVFieldInfo("map_index", IsPrimaryKey = true)] public int SceneID { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string SceneName { get; set; } = "";
    [CSVFieldInfo("text_sub_name", Localize = true)] public string SceneSubName { get; set; } = "";
    [CSVFieldInfo("text_desc", Localize = true)] public string SceneDesc { get; set; } = "";

    /// <summary>The realm that may enter; none for both.</summary>
    [CSVFieldInfo("can_enter_realm")] public E_REALM CanEnterRealm { get; set; }

    /// <summary>The scene that the engine loads.</summary>
    [CSVFieldInfo("scene_name")] public string SceneFileName { get; set; } = "";

    /// <summary>0 to 2, see <see cref="GetDifficultString"/>.</summary>
    [CSVFieldInfo("lv")] public int Difficult { get; set; }
    [CSVFieldInfo("type")] public SceneType Type { get; set; }

    /// <summary>The chapter; 99 for none.</summary>
    [CSVFieldInfo("order_main")] public int OrderMain { get; set; }
    [CSVFieldInfo("order_sub")] public int OrderSub { get; set; }

    /// <summary>What the names of the map's own tables begin with.</summary>
    [CSVFieldInfo("object_file_name", IsUniqueKey = true)] public string MapObjectFile { get; set; } = "";
    [CSVFieldInfo("limit_lv")] public int LimitLevel { get; set; }
    [CSVFieldInfo("icon_name", IsSprite = true)] public string IconName { get; set; } = "";
    [CSVFieldInfo("worldmap_icon_name", IsSprite = true)] public string WorldmapIconName { get; set; } = "";
    [CSVFieldInfo("icon_questMap", IsSprite = true)] public string IconQuestMap { get; set; } = "";

    /// <summary>The quest group that a character of the realm must have done to enter.</summary>
    [CSVFieldInfo("cond_quest_group_tarsk")] public int CondQuestGroupIndexForTarsk { get; set; }
    [CSVFieldInfo("cond_quest_group_hollin")] public int CondQuestGroupIndexForHollin { get; set; }

    /// <summary>The lobby that belongs to the scene; 0 for none.</summary>
    [CSVFieldInfo("linked_lobby_tarsk")] public int LinkedLobbyTarsk { get; set; }
    [CSVFieldInfo("linked_lobby_hollin")] public int LinkedLobbyHollin { get; set; }
    [CSVFieldInfo("map_image_name")] public string MapImageName { get; set; } = "";

    /// <summary>Above 0 the player may come here for revenge.</summary>
    [CSVFieldInfo("is_revenge")] public int IsRevenge { get; set; }
    [CSVFieldInfo("max_tarsk_player_count")] public int MaxTarskPlayerCount { get; set; }
    [CSVFieldInfo("max_tarsk_extra_player_count")] public int MaxTarskExtraPlayerCount { get; set; }
    [CSVFieldInfo("max_hollin_player_count")] public int MaxHollinPlayerCount { get; set; }
    [CSVFieldInfo("max_hollin_extra_player_count")] public int MaxHollinExtraPlayerCount { get; set; }

    /// <summary>For both realms together, in towns.</summary>
    [CSVFieldInfo("max_player_count")] public int MaxPlayerCount { get; set; }
    [CSVFieldInfo("max_extra_player_count")] public int MaxExtraPlayerCount { get; set; }
    [CSVFieldInfo("is_testmap")] public int IsTestMap { get; set; }
    [CSVFieldInfo("map_bgm")] public int BgmPresetKey { get; set; }
    [CSVFieldInfo("default_timeout_value")] public int DefaultTimeOutValue { get; set; }
    [CSVFieldInfo("need_wing")] public bool NeedWing { get; set; }
    [CSVFieldInfo("preset_group")] public int PresetGroup { get; set; }
    [CSVFieldInfo("can_war_mode")] public bool AllowPKMode { get; set; }
    [CSVFieldInfo("use_occlusion_culling")] public bool UseOcclusionCulling { get; set; }
    [CSVFieldInfo("enable_channel_buff")] public int UseChannelBuff { get; set; }
    [CSVFieldInfo("transform_group_id")] public int TransformGroupId { get; set; }
    [CSVFieldInfo("transform_attack_gauge")] public float TransformAttackGauge { get; set; }
    [CSVFieldInfo("transform_attacked_gauge")] public float TransformDamagedGauge { get; set; }

    /// <summary>"3. Name", or the plain name.</summary>
    public string SceneNameWithOrder =>
        OrderMain == NoOrder ? SceneName : string.Create(CultureInfo.InvariantCulture, $"{OrderMain}. {SceneName}");

    public BgmPresetData? BgmPreset => BgmPresetDataTable.instance.GetItemFromPool(BgmPresetKey);

    /// <summary>What the dungeon's monsters are weak to or strong in.</summary>
    public E_ATTRIBUTE_OPTION_TYPE AttributeType =>
        m_AttributeType ??= IndunRuleDataTable.instance.GetItemFromPool(SceneID)?.attribute_type ?? E_ATTRIBUTE_OPTION_TYPE.NONE;

    public bool CanChangePreset => IsField();

    public static string GetDifficultString(int difficult) => difficult switch
    {
        0 => TextDataTable.instance.GetText(15000023),
        1 => TextDataTable.instance.GetText(15000024),
        2 => TextDataTable.instance.GetText(15000025),
        _ => "작업 중",
    };

    public static Color GetDifficultColor(int difficult) => difficult switch
    {
        0 => new Color(0, 1, 0),
        1 => new Color(1, 0.92f, 0.016f),
        2 => new Color(1, 0, 0),
        _ => new Color(0.5f, 0.5f, 0.5f),
    };

    public bool IsTown() => Type == SceneType.Town;

    /// <summary>Towns too.</summary>
    public bool IsField() => Type is SceneType.Field or SceneType.Town;

    public bool CanViewChannelBuff() => UseChannelBuff == 1;

    public bool IsOpenFor(E_REALM realm) => CanEnterRealm == E_REALM.NONE || CanEnterRealm == realm;

    public int GetCondQuestGroupIndex(E_REALM realm) => realm == E_REALM.TARSK ? CondQuestGroupIndexForTarsk : CondQuestGroupIndexForHollin;

    /// <summary>Of all realms; counted as in a town while the player is in one.</summary>
    public int GetTotalMaxPlayer() => SceneManager.instance.IsTownScene()
        ? MaxPlayerCount + MaxExtraPlayerCount
        : MaxTarskPlayerCount + MaxTarskExtraPlayerCount + MaxHollinPlayerCount + MaxHollinExtraPlayerCount;

    public int GetMaxPlayer(E_REALM realm) => IsTown() ? MaxPlayerCount + MaxExtraPlayerCount : realm switch
    {
        E_REALM.TARSK => MaxTarskPlayerCount + MaxTarskExtraPlayerCount,
        E_REALM.HOLLIN => MaxHollinPlayerCount + MaxHollinExtraPlayerCount,
        _ => 0,
    };

    /// <summary>What stands on the map, by id; read when it is first asked for.</summary>
    public Dictionary<int, MapObjectData> GetMapObjectDataDic()
    {
        if (m_MapObjectDataDic.Count == 0)
        {
            foreach (var row in TableHelper.ReadBinary<MapObjectData>(Path.Combine("MapDataTables", MapObjectFile + "_Obj.bytes")))
                m_MapObjectDataDic.Add(row.ID, row);
        }
        return m_MapObjectDataDic;
    }
}

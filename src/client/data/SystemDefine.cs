/*
 * Gathers the fixed names, paths, ids and numbers by which code finds tables, scenes, sprites,
 * saved entries and characters. There is no logic here, and the class is partial: its nested
 * Config holds the keys of the player's options. Most values must equal something outside the
 * code, so a value changes only together with its counterpart. The const ones are copied into the
 * code that uses them, so assemblies built against them must be rebuilt after a change. Vectors,
 * quaternions and arrays cannot be const here and are static readonly, made once and shared by
 * their readers.
 */
using System.Numerics;

/// <summary>Words and numbers that tables, templates, scenes and stored options share with the code.</summary>
public static partial class SystemDefine
{
    // Where data lies.
    public const string DATA_TABLE_PATH = "DataTable/";
    /// <summary>
    /// Folder constants that end in a slash take a file name directly: "DataTable/" + "Item" +
    /// ".txt" gives "DataTable/Item.txt". Adding another slash would double it.
    /// </summary>
    public const string DATA_TABLE_LOCALIZE_PATH = "DataTableLocalize/";
    public const string UI_PREPLAY_TABLE_PATH = "Table/PrePlay/";
    /// <summary>
    /// Holds its own dot, and text tables end in .txt although the name says CSV.
    /// </summary>
    public const string CSV_EXTENSION = ".txt";
    /// <summary>
    /// Has no closing slash, unlike most folders here, so the caller has to put one in.
    /// </summary>
    public const string MAP_DATA_TABLE_SUBPATH = "MapDataTables";
    public const string DOWNLOADABLE_ASSET_DATA_PATH = "data/";
    public const string DOWNLOADABLE_ASSET_TABLE_ROOT_DIRECTORY = "AssetTable";
    /// <summary>
    /// The same folder as the constant above, with the slash added. The two are written out
    /// separately and must be changed together.
    /// </summary>
    public const string DOWNLOADABLE_ASSET_TABLE_PATH = "AssetTable/";
    public const string ASSETS_PATH = "Assets/";
    public const string RESOURCES_PATH = "Assets/Resources/";
    public const string SERVERFILE_PATH = "DataTool/1_Original_CSV/";
    public const string REVISION_ASSET = "BuildContext/Revision";
    public const string BUILDCONTEXTINFORMATION_ASSET = "BuildContext/BuildContextInformation";
    public const string PRELOAD_SHADER_VARIANT_COLLECTION_PATH = "Shader/PreloadShaderVariants";
    public const string SPRITE_CONTAINER_PATH = "UI/Atlas/";
    public const string FIELD_INFO_PATH = "Map/FieldInfo/";
    public const string PREPLAY_AUDIO_CONTAINER_PATH = "Sound/AudioContainer/";

    // Each map's own tables: the map's data name and one of these.
    public const string MAP_AREA_FILENAME_POSTFIX = "_Area";
    public const string MAP_ZONE_FILENAME_POSTFIX = "_Zone";
    /// <summary>
    /// The postfix is only "_Wave", without "Zone". As constants, these postfixes can also stand as
    /// arguments of an attribute such as TableAttribute, which a static readonly field could not.
    /// </summary>
    public const string MAP_ZONEWAVE_FILENAME_POSTFIX = "_Wave";
    public const string MAP_OBJECT_FILENAME_POSTFIX = "_Obj";
    public const string MAP_EVENT_FILENAME_POSTFIX = "_Event";
    public const string MAP_CONFLICT_FILENAME_POSTFIX = "_Conflict";
    public const string MAP_AIRROUTE_FILENAME_POSTFIX = "_AirRoute";
    public const string MAP_MATERIAL_FILENAME_POSTFIX = "_Material";

    // Scenes.
    public const int SCENE_ID_MAIN_SCENE = 1;
    /// <summary>
    /// Scene ids leave wide gaps and follow no common step, so compare them one by one and not by
    /// range.
    /// </summary>
    public const int SCENE_ID_CreateCharacter = 10;
    public const int SCENE_ID_DEFAULT_TARSK_LOBBY = 100;
    public const int SCENE_ID_DEFAULT_HOLLIN_LOBBY = 200;
    public const int SCENE_PVP_ARENA = 8204;
    public const int SCENE_PVP_TEMP = 9010;
    public const int SCENE_BATTLEFIELD = 7013;

    // Texts.
    public const int UI_DIFFICULTY_1 = 10000001;
    /// <summary>
    /// The last digit is the difficulty: 10000000 + 2 gives this id. The three must stay
    /// consecutive for that sum to hold.
    /// </summary>
    public const int UI_DIFFICULTY_2 = 10000002;
    public const int UI_DIFFICULTY_3 = 10000003;
    public const int UI_PORTAL_ENTER_MSG = 8;
    public const int UI_PORTAL_LIMITLEVEL_MSG = 9;

    // System resources.
    public const string SYSTEM_RESOURCE_COIN = "Coin";
    public const string SYSTEM_RESOURCE_CASH = "Cash";
    public const string SYSTEM_RESOURCE_EXP = "Exp";

    // Kept on the device. The message id is kept for each character: his number comes before it.
    public const string LOGIN_ID_DATAKEY = "LoginID";
    public const string RECENT_SERVER_NAME = "RECENT_SERVER_NAME";
    public const string PLAY_PREPLAY = "PLAY_PREPLAY";

    /// <summary>The realm that the player chose for the prologue.</summary>
    public const string PREPLAY_REALM = "PREPLAY_REALM";
    public const string FULL_ASSETBUNDLE_DOWNLOADED = "FULL_ASSETBUNDLE_DOWNLOADED";
    public const string DOWNLOAD_WITH_GAMEPLAYING = "DOWNLOAD_WITH_GAMEPLAYING";
    /// <summary>
    /// With the number before it, characters on one device keep separate entries. Used bare, it
    /// would be one entry for them all.
    /// </summary>
    public const string LAST_CHECKED_MESSAGE_ID = "LAST_CHECKED_MESSAGE_ID";
    public const string LOCAL_MAIL_INFO = "LOCAL_MAIL_INFO";

    // Sprites and scene objects.
    public const string SPRITE_MINIMAP_PREFIX = "Minimap_";
    /// <summary>
    /// This ending also ends in "_Common", so a test for the shorter one below matches both. Test
    /// for this one first where the two must be told apart.
    /// </summary>
    public const string SPRITE_JOB_BASE_COMMON = "_BASE_Common";
    public const string SPRITE_JOB_COMMON = "_Common";
    public const string SPRITE_PACK_DEFAULT = "MY_SPRITE_PACK";
    public const string MINIMAP_POINT_OBJ = "Minimap_point";
    public const string MINIMAP_POINT_A = "Point_A";
    public const string MINIMAP_POINT_B = "Point_B";
    public const string WAYPOINT_GROUP = "WayPointGroup";
    public const string WAYPOINT_REALM_PREFIX = "Realm";
    public const string WAYPOINT_NODE_GROUP = "Nodes";
    public const string WAYPOINT_EDGE_GROUP = "Edges";
    public const string GAMEOBJ_AIRROUTE_VOLUME_START = "AirRouteVolume_Start";
    public const string GAMEOBJ_AIRROUTE_VOLUME_END = "AirRouteVolume_End";
    public const string GAMEOBJ_TOOL_LINE_POINT = "LinePoint";
    public const string SYSTEM_SCREENFADER_FREFAB_FILENAME = "ScreenFader";

    /// <summary>
    /// Sides count from 0, and ALLY_COUNT is one more than the last. An array of ALLY_COUNT places
    /// can therefore be indexed by side directly.
    /// </summary>
    public const int ALLY_0 = 0;
    public const int ALLY_1 = 1;
    public const int ALLY_COUNT = 2;

    /// <summary>
    /// The number of a layer, not a bit mask: the mask for it is 1 &lt;&lt; 10, which is 1024.
    /// </summary>
    public const int LAYER_MONSTER = 10;
    public const int WIKI_ITEM_BASELEVEL = 30;
    public const int MAX_PATROL_COUNT = 5;
    public const int LEAST_AVOIDANCE_PRIORITY = 99;
    /// <summary>
    /// A factor and not a size: 100 becomes 120, a fifth more.
    /// </summary>
    public const float UI_TEXT_GENERATOR_BUFFER_SCALE = 1.2f;

    /// <summary>The number of kinds of mission notices.</summary>
    public const int MAX_EVENTMISSION = 6;

    /// <summary>Where widgets are parked to hide them.</summary>
    public static readonly Vector2 OFFSCREEN = new(100_000, 100_000);

    /// <summary>How far the quest party list is raised in challenge dungeons.</summary>
    public const float GENOCIDEQUESTPARTYLISTPOSITIONY = 70;
    public const int COSTUME_WEAPON_SKILL_COUNT = 1;
    public const string DECISION_TARGET_TYPE = "decisionTarget";

    // The levels of detail among which a character's model chooses.
    public static readonly int[] LOD_LEVEL_PRESET_NONE = [0, 0, 0];
    /// <summary>
    /// All three presets have three entries, so code can read the same places whichever is chosen.
    /// Here each place has its own level, 0, 1 and 2. Readonly fixes the array but not its entries,
    /// and every reader gets the same array, so copy it before changing one.
    /// </summary>
    public static readonly int[] LOD_LEVEL_PRESET_DEFAULT = [0, 1, 2];
    /// <summary>
    /// Level 1 in every place, so level 0 is not used at all with this preset.
    /// </summary>
    public static readonly int[] LOD_LEVEL_PRESET_LOW = [1, 1, 1];

    public static readonly Vector3 VectorZero = Vector3.Zero;
    /// <summary>
    /// Identity is (0, 0, 0, 1) and differs from default(Quaternion), whose four parts are 0 and
    /// which stands for no rotation.
    /// </summary>
    public static readonly Quaternion QuaternionIdentity = Quaternion.Identity;

    /// <summary>What may make the phone vibrate; each has its own option.</summary>
    public enum VibrationType
    {
        Conflict = 0,
        GuildWar = 1,
        JoinParty = 2,
        Party = 3,
        Quest = 4,
        Dungeon = 5,
        /// <summary>
        /// Not a kind but the number of kinds, so loops run below it. A new kind takes 6 and moves
        /// this to 7.
        /// </summary>
        Max = 6,
    }

    /// <summary>100, then the stage, the branch, 0 and the class. The first warrior is the exception.</summary>
    public static class CharacterID
    {
        /// <summary>
        /// By the rule it would be 1000001. Code that takes the class from the last digit gets 0
        /// here instead of 1, so this id needs a case of its own.
        /// </summary>
        public const int Warrior = 1000110;
        /// <summary>
        /// Read by the rule, 1001101 is stage 1, branch 1, 0 and class 1. In code, id / 1000 % 10
        /// gives the stage, id / 100 % 10 the branch and id % 10 the class.
        /// </summary>
        public const int Warrior_1 = 1001101;
        public const int Warlord = 1002101;
        /// <summary>
        /// The branches part at stage 2: 1002101 is the first and 1002201 the second, 100 apart.
        /// </summary>
        public const int Berserker = 1002201;
        /// <summary>
        /// Stage 3 keeps the branch and adds 1000 to the id of stage 2: 1002101 becomes 1003101.
        /// </summary>
        public const int Warlord_1 = 1003101;
        public const int Berserker_1 = 1003201;
        /// <summary>
        /// At stage 0 the branch is 0 too, so the step to Archer_1 adds 1100 and not 1000.
        /// </summary>
        public const int Archer = 1000002;
        public const int Archer_1 = 1001102;
        public const int Oracle = 1002102;
        public const int Huntress = 1002202;
        public const int Oracle_1 = 1003102;
        public const int Huntress_1 = 1003202;
        public const int Mage = 1000003;
        public const int Mage_1 = 1001103;
        public const int Wizard = 1002103;
        public const int Witch = 1002203;
        public const int Wizard_1 = 1003103;
        public const int Witch_1 = 1003203;
        public const int Guardian = 1000004;
        public const int Guardian_1 = 1001104;
        public const int Saviour = 1002104;
        public const int Protector = 1002204;
        public const int Saviour_1 = 1003104;
        public const int Protector_1 = 1003204;
        public const int Titan = 1000005;
        public const int Titan_1 = 1001105;
        public const int Sentinel = 1002105;
        public const int Beast = 1002205;
        public const int Sentinel_1 = 1003105;
        public const int Beast_1 = 1003205;
        public const int Blader = 1000006;
        public const int Blader_1 = 1001106;
        public const int Tempest = 1002106;
        public const int Assassin = 1002206;
        public const int Tempest_1 = 1003106;
        public const int Assassin_1 = 1003206;
        /// <summary>
        /// The classes and not the ids: each class has six ids, 36 in all. Class digits run from 1
        /// to 6, so an array of this length is indexed by the digit minus 1.
        /// </summary>
        public const int CharacterClassTypeCount = 6;
    }

    /// <summary>
    /// Realms count from 1 and the ALLY sides from 0, so the one number cannot be used for the
    /// other.
    /// </summary>
    public static class RealmID
    {
        public const int Realm1 = 1;
        public const int Realm2 = 2;
    }

    public static class ObjectNames
    {
        public const string BaseObjectName = "Object";
    }

    public static class TagName
    {
        /// <summary>
        /// Tags are matched by their exact text, capitals included.
        /// </summary>
        public const string UNTAGGED = "Untagged";
        public const string MAINCAMERA = "MainCamera";
    }

    public static class SpecialSpriteNames
    {
        public const string SkillSlotEmpty = "ICON_SKILL_EMPTY";
        public const string SkillSlotLocked = "ICON_SKILL_LOCK";
        public const string SkillSlotWeaponLocked = "ICON_SKILL_WEAPON_LOCK";
        public const string SkillSlotAlpha = "ICON_SKILL_ALPHA";
        public const string PartyRaidLevel01 = "Icon_PartyRaid_01";
        public const string PartyRaidLevel02 = "Icon_PartyRaid_02";
        public const string PartyRaidLevel03 = "Icon_PartyRaid_03";
        public const string PartyRaidLevel04 = "Icon_PartyRaid_04";
        /// <summary>
        /// The sprites bear other names than the constants: Tarsk goes with Vesmor and Hollin with
        /// Calidre, in the icons and the backgrounds alike. Search the atlases for the latter
        /// names.
        /// </summary>
        public const string RealmTarskIcon = "CharacterRealm_VesmorLogo";
        public const string RealmHollinIcon = "CharacterRealm_CalidreLogo";
        public const string RealmTarskBackground = "CharacterTag_OpenVesmorLobby";
        public const string RealmHollinBackground = "CharacterTag_OpenCalidreLobby";
        public const string RewardIconInvenSlot = "Icon_Inven_Normal";
        public const string RewardIconRuneSlot = "Icon_Rune_Normal";
        public const string RewardIconPetSlot = "Icon_Pet_Normal";
        public const string RewardIconCostumeSlot = "Icon_Costume_Inven_Normal";
        public const string RewardIconPresetSlot = "Icon_Preset_Normal";
        public const string RewardIconMoonstoneInvenSlot = "Icon_Moonstone_Normal";
        public const string RewardIconAwakenSoulInvenSlot = "Icon_Main_AwakenSoul_Normal";
        public const string RewardIconExp = "Icon_Exp_Reward";
        public const string RewardIconPackage = "Icon_ItemBox_Reward";
        /// <summary>
        /// Starts with "Item_" where the other reward icons start with "Icon_", so these names
        /// cannot be put together from a prefix.
        /// </summary>
        public const string RewardIconRandom = "Item_Randombox";
        public const string RewardIconGuildActive = "Icon_Contribute";
        public const string RewardIconBuffExpUp = "Icon_Buff_ExpUp";
        public const string RewardIconBuffGoldUp = "Icon_Buff_GoldUp";
        public const string RewardIconBuffSpeedUp = "Icon_Buff_SpeedUp";
        public const string PictogramGuildDungeon = "Icon_GuildDungeon";
        /// <summary>
        /// Continues the numbering of the party raid icons, whose levels end at 04. A name built
        /// from a party raid level of 5 would show this guild hall icon.
        /// </summary>
        public const string GuildHallRaidIcon = "Icon_PartyRaid_05";
        public const string MapTown = "Icon_MapMarkTown";
    }
}

/*
 * Classifies scenes for the rest of the client by comparing a scene's type, or in a few cases its
 * file name. GetSceneType settles which scene is meant, and many questions come in pairs: the form
 * that takes a scene resolves its type and hands it to the form that takes a type. The group
 * questions are plain lists of types that overlap, so a yes from one does not rule out a yes from
 * another. A few answers also depend on the running quest, conflict or duel. Nothing here is
 * cached, so an answer can change as soon as m_curSceneData or those managers do.
 */
using SceneType = SceneData.SceneType;

// What kind of scene it is. Without a scene the questions are about the current one; before the first one the answer is no.
public sealed partial class SceneManager
{
    /// <summary>
    /// Goes by the current quest alone; the scene plays no part.
    /// </summary>
    public bool IsInfiltration => QuestManager.instance.CurInfiltrationQuest is not null;
    /// <summary>
    /// Only the squad type QUEST_SUQAD makes it false during an infiltration, so a player in a
    /// squad of another type still counts as alone.
    /// </summary>
    public bool IsInfiltratingAlone => IsInfiltration && PartyManager.instance.PlayerSquadType != E_SQUAD_TYPE.QUEST_SUQAD;

    /// <summary>
    /// Null means the current scene, not an unknown one: in a dungeon GetSceneType(null) gives
    /// Dungeon. A caller whose own lookup may come back empty has to test for null first, or he
    /// gets an answer about the wrong scene.
    /// </summary>
    public SceneType GetSceneType(SceneData? scene = null) => (scene ?? m_curSceneData)?.Type ?? SceneType.None;

    /// <summary>
    /// Asked for None, it is true while there is no current scene.
    /// </summary>
    public bool IsTypedScene(SceneType type, SceneData? scene = null) => GetSceneType(scene) == type;

    /// <summary>The server knows the scene.</summary>
    public bool IsBattleScene(SceneData? scene = null) => GetSceneType(scene) is >= SceneType.Field and <= SceneType.DimensionRaid;

    /// <summary>A town counts; the type of a town does not.</summary>
    public bool IsFieldScene(SceneData? scene = null) => GetSceneType(scene) is SceneType.Field or SceneType.Town;
    /// <summary>
    /// Cannot stand in for the form above. In a town IsFieldScene() is true, while
    /// IsFieldScene(GetSceneType()) is false, because here the type is compared with Field only.
    /// </summary>
    public bool IsFieldScene(SceneType type) => type == SceneType.Field;
    /// <summary>
    /// Wider than IsFieldScene by Field_War, BattleField and HolyWar. Town, BattleField and HolyWar
    /// are also in IsDungeonTypeScene, so the two groups must not be used as opposites.
    /// </summary>
    public bool IsFieldTypeScene(SceneData? scene = null) =>
        GetSceneType(scene) is SceneType.Field or SceneType.Field_War or SceneType.BattleField or SceneType.HolyWar or SceneType.Town;

    public bool IsTownScene(SceneData? scene = null) => IsTownScene(GetSceneType(scene));
    public bool IsTownScene(SceneType type) => type == SceneType.Town;
    /// <summary>
    /// Looks the number up in the scene table and never falls back to the current scene: a number
    /// without an entry is no town, even while the player stands in one.
    /// </summary>
    public bool IsTownScene(int sceneID) => SceneDataTable.instance.Get(sceneID) is { Type: SceneType.Town };

    public bool IsDungeonScene(SceneData? scene = null) => IsDungeonScene(GetSceneType(scene));
    public bool IsDungeonScene(SceneType type) => type == SceneType.Dungeon;
    public bool IsDungeonPartyRaidScene(SceneData? scene = null) => IsDungeonPartyRaidScene(GetSceneType(scene));
    public bool IsDungeonPartyRaidScene(SceneType type) => type == SceneType.DungeonPartyRaid;
    public bool IsSpecialDungeonScene(SceneData? scene = null) => IsSpecialDungeonScene(GetSceneType(scene));
    public bool IsSpecialDungeonScene(SceneType type) => type == SceneType.SpecialDungeon;
    public bool IsEternalSanctumScene(SceneData? scene = null) => IsEternalSanctumScene(GetSceneType(scene));
    public bool IsEternalSanctumScene(SceneType type) => type == SceneType.EternalSanctum;
    public bool IsEternalSanctumGuildScene(SceneData? scene = null) => IsEternalSanctumGuildScene(GetSceneType(scene));
    public bool IsEternalSanctumGuildScene(SceneType type) => type == SceneType.EternalSanctum_Guild;
    public bool IsGuildDungeonScene(SceneData? scene = null) => IsGuildDungeonScene(GetSceneType(scene));
    public bool IsGuildDungeonScene(SceneType type) => type == SceneType.GuildDungeon;
    public bool IsGenocideDungeonScene(SceneData? scene = null) => IsGenocideDungeonScene(GetSceneType(scene));
    public bool IsGenocideDungeonScene(SceneType type) => type == SceneType.GenocideDungeon;
    public bool IsDimensionRaidScene(SceneData? scene = null) => IsDimensionRaidScene(GetSceneType(scene));
    public bool IsDimensionRaidScene(SceneType type) => type == SceneType.DimensionRaid;
    public bool IsRaidTypeScene(SceneData? scene = null) => IsRaidTypeScene(GetSceneType(scene));
    /// <summary>
    /// CanBeRevived lists the same four types to tie revival to a fight that is still on. A new
    /// raid type needs adding in both places to be treated alike. EternalSanctum without the guild
    /// is not one of them.
    /// </summary>
    public bool IsRaidTypeScene(SceneType type) =>
        type is SceneType.DungeonPartyRaid or SceneType.EternalSanctum_Guild or SceneType.GuildDungeon or SceneType.DimensionRaid;

    public bool IsArenaScene(SceneData? scene = null) => IsArenaScene(GetSceneType(scene));
    /// <summary>
    /// Covers both arenas. Code that treats a duel differently from the colosseum needs the
    /// narrower questions below.
    /// </summary>
    public bool IsArenaScene(SceneType type) => type is SceneType.ArenaColosseum or SceneType.ArenaPvp;
    public bool IsArenaColosseumScene(SceneData? scene = null) => IsArenaColosseumScene(GetSceneType(scene));
    public bool IsArenaColosseumScene(SceneType type) => type == SceneType.ArenaColosseum;
    public bool IsArenaPvpScene(SceneData? scene = null) => GetSceneType(scene) == SceneType.ArenaPvp;

    public bool IsGuildWarScene(SceneData? scene = null) => IsGuildWarScene(GetSceneType(scene));
    public bool IsGuildWarScene(SceneType type) => type == SceneType.GuildWar;
    public bool IsGuildHallScene(SceneData? scene = null) => IsGuildHallScene(GetSceneType(scene));
    public bool IsGuildHallScene(SceneType type) => type == SceneType.GuildHall;
    public bool IsRvRScene(SceneData? scene = null) => GetSceneType(scene) == SceneType.RvR;
    public bool IsBattleFieldScene(SceneData? scene = null) => IsBattleFieldScene(GetSceneType(scene));
    public bool IsBattleFieldScene(SceneType type) => type == SceneType.BattleField;
    public bool IsHolyWarScene(SceneData? scene = null) => IsHolyWarScene(GetSceneType(scene));
    public bool IsHolyWarScene(SceneType type) => type == SceneType.HolyWar;

    public bool IsSiegeWarScene(SceneData? scene = null) => IsSiegeWarScene(GetSceneType(scene));
    public bool IsSiegeWarScene(SceneType type) => type == SceneType.SiegeWar;
    /// <summary>
    /// Takes a type only, so the caller resolves the scene himself.
    /// </summary>
    public bool IsSiegeVisitFieldScene(SceneType type) => type == SceneType.SiegeVisitField;
    public bool IsSiegeSkirmishScene(SceneData? scene = null) => IsSiegeSkirmishScene(GetSceneType(scene));
    public bool IsSiegeSkirmishScene(SceneType type) => type == SceneType.SiegeSkirmish;
    /// <summary>
    /// Looks at the current scene only and leaves out SiegeVisitField.
    /// </summary>
    public bool IsSiegeWarOrSkirmishScene() => GetSceneType() is SceneType.SiegeWar or SceneType.SiegeSkirmish;

    /// <summary>
    /// Either sign is enough: a scene whose file is "Lobby" counts whatever its type, and a scene
    /// of type Lobby counts whatever its file. Without a scene neither pattern matches, so
    /// IsHostEnterScene is then true.
    /// </summary>
    public bool IsLobbyScene(SceneData? scene = null) =>
        (scene ?? m_curSceneData) is { SceneFileName: "Lobby" } or { Type: SceneType.Lobby };
    /// <summary>
    /// Decided by the exact file name, so renaming the scene file changes the answer.
    /// </summary>
    public bool IsCreateCharacterScene(SceneData? scene = null) => (scene ?? m_curSceneData) is { SceneFileName: "CreateCharacter" };
    public bool IsMainLoginScene(SceneData? scene = null) => (scene ?? m_curSceneData) is { SceneFileName: "Main" or "Intro" };
    public bool IsTutorialIntroScene(SceneData? scene = null) => GetSceneType(scene) == SceneType.TutorialIntro;

    /// <summary>The player is on a host of the server, or on his way to the first one.</summary>
    public bool IsHostEnterScene() => !IsLobbyScene();

    /// <summary>
    /// Follows IsFieldScene, so a town is included and Field_War is not.
    /// </summary>
    public bool IsBreakTimeCollectableScene(SceneData? scene = null) => IsFieldScene(scene);

    /// <summary>Fought in phases, for a result. A field is one only during its conflict.</summary>
    public bool IsContestScene() => GetSceneType() switch
    {
        SceneType.Field => ConflictManager.instance.IsPlayerInConflictArea(),
        SceneType.ArenaColosseum or SceneType.ArenaPvp or SceneType.BattleField or SceneType.HolyWar or SceneType.GuildWar
            or SceneType.SiegeWar or SceneType.SiegeSkirmish or SceneType.DimensionRaid or SceneType.GenocideDungeon or SceneType.DungeonPartyRaid
            or SceneType.GuildDungeon or SceneType.EternalSanctum_Guild => true,
        _ => false,
    };

    public bool IsQuestPlayScene(SceneData? scene = null) => GetSceneType(scene) is SceneType.Field or SceneType.Dungeon
        or SceneType.DungeonPartyRaid or SceneType.Field_War or SceneType.GuildDungeon or SceneType.Town;

    /// <summary>
    /// Town belongs here as well as to the field groups, while Field, Field_War, RvR, GuildHall and
    /// both arenas do not.
    /// </summary>
    public bool IsDungeonTypeScene(SceneData? scene = null) => GetSceneType(scene) is SceneType.Dungeon or SceneType.DungeonPartyRaid
        or SceneType.GuildWar or SceneType.SpecialDungeon or SceneType.EternalSanctum or SceneType.EternalSanctum_Guild
        or SceneType.BattleField or SceneType.GuildDungeon or SceneType.SiegeWar or SceneType.SiegeVisitField or SceneType.SiegeSkirmish
        or SceneType.GenocideDungeon or SceneType.HolyWar or SceneType.Town or SceneType.DimensionRaid;

    /// <summary>
    /// Tests the lobby by type alone, so a scene that IsLobbyScene accepts only for its file name
    /// is refused here.
    /// </summary>
    public bool IsUseLinkToContentsTypeScene(SceneData? scene = null) =>
        GetSceneType(scene) is SceneType.Field or SceneType.Field_War or SceneType.GuildHall or SceneType.Town or SceneType.Lobby;

    /// <summary>The scene says where its minimap lies in the world.</summary>
    public bool NeedToFindMinimapInfoScene(SceneData? scene = null) => GetSceneType(scene) is SceneType.Field or SceneType.ArenaColosseum
        or SceneType.GuildWar or SceneType.RvR or SceneType.BattleField or SceneType.SiegeWar or SceneType.SiegeVisitField
        or SceneType.SiegeSkirmish or SceneType.GenocideDungeon or SceneType.GuildHall or SceneType.HolyWar or SceneType.Town;

    /// <summary>What happens in the scene is decided by the server. A duel is the player's own until it begins.</summary>
    public bool IsBattleServerUseScene(SceneData? scene = null)
    {
        // IsBattleScene compares a range of enum values, from Field to DimensionRaid, so the order
        // in which SceneType declares its members decides what passes.
        if (GameAppPrePlay.IsPrePlay || !IsBattleScene(scene))
            return false;
        // Outside ArenaPvp the first half is already true. In ArenaPvp the answer turns from false
        // to true when the duel starts, so it should be asked anew rather than kept.
        return !IsArenaPvpScene(scene) || ColosseumManager.instance.IsPlaying;
    }

    /// <summary>
    /// Without a current scene, or without a rule for its number, there is nothing to compare and
    /// the answer is false for whatever type is asked.
    /// </summary>
    public bool IsIndunTypeScene(IndunTypes indunType) =>
        m_curSceneData is { } scene && IndunRuleDataTable.instance.GetItemFromPool(scene.SceneID)?.IndunType == indunType;

    public bool IsNeedWing() => m_curSceneData is { NeedWing: true };
}

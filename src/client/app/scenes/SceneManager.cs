using System.Numerics;
using Engine;

/// <summary>
/// Knows the scene that the player is in, leads from one scene to the next, and answers everyone who asks what kind of
/// scene it is. It stays for the whole game.
/// </summary>
public sealed partial class SceneManager : SingletonBehaviour<SceneManager>
{
    /// <summary>From here on scene types and places belong to the client alone.</summary>
    public const int SERVER_SCENEID_BASE_NUMBER = 10000;
    public const int TARSK_TUTORIAL_LOBBY_SCENE = 100;
    public const int HOLLIN_TUTORIAL_LOBBY_SCENE = 200;

    private const float BattleModeMessageSeconds = 5;

    /// <summary>Shown behind the models of some pages.</summary>
    [Optional] public SceneObject? m_PrefabInventoryBackground;
    [Optional] public SceneObject? m_PrefabPetInventoryBackground;
    [Optional] public SceneObject? m_PrefabPlazaBackground;
    [Optional] public SceneObject? m_PrefabAwakenBackground;
    [Optional] public SceneObject? m_PrefabSoulItemInventoryBackground;
    [Optional] public SceneObject? m_PrefabSoulShpereAmplifyBackground;

    private readonly List<SceneObject> m_bilboards = [];
    private readonly List<SceneObject> m_reverseBilboards = [];
    private SceneData? m_curSceneData;

    public SceneObject? PrefabInventoryBackground => Background(m_PrefabInventoryBackground, "InventoryBackground");
    public SceneObject? PrefabPetInventoryBackground => Background(m_PrefabPetInventoryBackground, "PetBackground");
    public SceneObject? PrefabSoulItemInventoryBackground => Background(m_PrefabSoulItemInventoryBackground, "SoulBackground");
    public SceneObject? PrefabSoulShpereAmplifyBackground => Background(m_PrefabSoulShpereAmplifyBackground, "SoulBackground");

    public SceneObject? PrefabAwakenBackground => m_PrefabAwakenBackground.Exists()
        ? m_PrefabAwakenBackground
        : GameResourceManager.instance.Load<SceneObject>("GameObject/Prefab/AwakenBackground");

    /// <summary>The old scene has been cleared and the next one is about to load.</summary>
    public XAction<SceneData> OnSceneLoadStart { get; } = new();

    /// <summary>The scene and its data are loaded; the player stands in it a little later.</summary>
    public XAction<SceneData> OnSceneLoaded { get; } = new();

    /// <summary>None until the first scene has been loaded.</summary>
    public SceneData? CurrentScene => m_curSceneData;
    public SceneSequence Sequence { get; } = new();
    public SceneLayerMaskCollection LayerMasks { get; } = new();

    /// <summary>True without a player, false for a dead one.</summary>
    public bool IsPlayerBattleMode
    {
        get
        {
            var player = CharacterManager.instance.Player;
            if (!player.Exists())
                return true;
            return player.Controllers is { BattleStateController.IsBattleMode: true } controllers &&
                controllers.LivingObjectUtilityController?.IsDead() != true;
        }
    }

    /// <summary>Whoever may not do something while fighting asks here: true says no, and the player was told why. In a lobby nobody fights.</summary>
    /// <param name="value">What he is told, if not the usual.</param>
    public bool CheckPlayerBattleMode(string value = "")
    {
        if (!IsPlayerBattleMode || IsLobbyScene())
            return false;

        var message = value == "" ? new MessageAndSound(TextEnum.MESSAGE_SceneManager_02) : new MessageAndSound(value, "");
        UI_SystemMessage.Show(message, useQueue: false, BattleModeMessageSeconds);
        return true;
    }

    /// <summary>Tells the advertisers' statistics that the player saw this kind of battle.</summary>
    public void TrelkAdsEvent()
    {
        var name = GetSceneType() switch
        {
            SceneData.SceneType.ArenaColosseum => TrelkAdsDefine.ADJUST_COLOSSEUM_FIRST_PLAY,
            SceneData.SceneType.DungeonPartyRaid => TrelkAdsDefine.ADJUST_RAID_FIRST_PLAY,
            SceneData.SceneType.GuildWar => TrelkAdsDefine.ADJUST_GUILD_FIRST_PLAY,
            SceneData.SceneType.BattleField => TrelkAdsDefine.ADJUST_RVR_FIRST_PLAY,
            SceneData.SceneType.ArenaPvp => TrelkAdsDefine.ADJUST_DUEL_FIRST_PLAY,
            _ => "",
        };
        if (name != "")
            TrelkAdsHandler.instance.TrackingEvent(name);
    }

    /// <summary>Turns a billboard to the camera from now on.</summary>
    public void ConnectBilboard(Billboard billboard) => BilboardsLike(billboard).Add(billboard.Owner);

    public void DisconnectBilboard(Billboard billboard) => BilboardsLike(billboard).Remove(billboard.Owner);

    protected override void WhenStarted()
    {
        if (!GameAppPrePlay.IsPrePlay)
            ReadSummonTimes();
        ConflictManager.instance.OnConflictStateChanaged.Add(OnConflictStateChanged);
    }

    protected override void WhenEnabled() => Scenes.Loaded += OnEngineSceneLoaded;

    protected override void WhenDisabled() => Scenes.Loaded -= OnEngineSceneLoaded;

    protected override void WhenDestroyed() => ConflictManager.instance.OnConflictStateChanaged.Remove(OnConflictStateChanged);

    protected override void WhenMemoryLow() => GameResourceManager.instance.OnLowMemory();

    protected override void EachFrame()
    {
        if (m_isSceneDataLoaded && (int)GetSceneType() is > 0 and <= SERVER_SCENEID_BASE_NUMBER)
            TimeScheduleManager.instance.UpdateTimeSchedule();
        ExpireReceivedSummon();
        UpdateStageState();
    }

    protected override void EachLateFrame()
    {
        var camera = Camera.Main;
        if (!camera.Exists())
            return;

        var (towards, away) = (Angles.Looking(camera.Owner.Forward), Angles.Looking(-camera.Owner.Forward));
        Turn(m_bilboards, towards);
        Turn(m_reverseBilboards, away);
    }

    private List<SceneObject> BilboardsLike(Billboard billboard) => billboard.Reverse ? m_reverseBilboards : m_bilboards;

    private static void Turn(List<SceneObject> billboards, Quaternion rotation)
    {
        foreach (var billboard in billboards)
        {
            if (billboard.Exists())
                billboard.Rotation = rotation;
        }
    }

    private static SceneObject? Background(SceneObject? ofScene, string common) =>
        ofScene.Exists() ? ofScene : GameResourceManager.instance.Load<SceneObject>("GameObject/Prefab/" + common);
}

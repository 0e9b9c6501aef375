using Engine;

// Numbers and switches that other parts of the game go by.
public sealed partial class GameApp
{
    /// <summary>Switches the developers' log lines on.</summary>
    public static readonly bool m_isDebugLog = true;

    /// <summary>False only in the editing tools.</summary>
    public static bool IsPlayMode => true;

    /// <summary>Full pages lie on a blurred picture of the scene.</summary>
    public static bool enableBlurBG { get; set; } = true;

    /// <summary>The films that open a map play each time.</summary>
    public static bool repeatMovieSceneIntro { get; set; }

    /// <summary>The world is drawn into <see cref="m_SceneRenderTexture"/> first, which <see cref="m_ImageRenderedScene"/> shows.</summary>
    public static bool m_enableSceneRenderToTexture { get; set; }
    public RenderTexture? m_SceneRenderTexture { get; set; }
    [Optional] public Picture? m_ImageRenderedScene;

    /// <summary>The device has little memory.</summary>
    public static bool IsLowMemoryMode
    {
        get => assetBundleCollector.IsLowMemoryMode;
        set => assetBundleCollector.IsLowMemoryMode = value;
    }

    /// <summary>All fields load one plain scene, and characters one plain model; for tests of the field itself.</summary>
    [Optional] public bool UseSimplifyFieldScene;
    [Optional] public bool UseSimplifyCharacter;

    /// <summary>Fine models in the field too, not only on pages.</summary>
    public static bool m_HighQualityInGameCharacter { get; set; }

    /// <summary>The page of the forum has been shown, and the key that the game server gave for it.</summary>
    public static bool IsShowForum { get; set; }
    public static string ForumKey { get; set; } = "";

    /// <summary>Other players appear piece by piece, so that a crowd does not hold up the frame.</summary>
    public bool m_netPlayerAsyncLoad { get; set; } = true;

    /// <summary>Most players around that are loaded whole at a time.</summary>
    public int NetPlayerAsyncLoadCount { get; set; } = 8;

    // Targets: how much the character's direction counts, how far automatic play looks, how often it acts.
    [Optional] public float m_dirWeightForFindingMob = 2;
    [Optional] public float PlayerAutoTargetRange = 30;
    [Optional] public int m_manualTargetReleaseDistance = 50;
    [Optional] public float PlayerAutoInputInterval = 0.5f;
    [Optional] public float PlayerAutoHPPotionInterval = 0.5f;

    // The places where the player was, for the way back.
    [Optional] public float m_playerPositionUpdateTime = 5;
    [Optional] public float m_playerPositionUpdateTimeDelay = 5;
    [Optional] public int m_playerPositionMarkCount = 20;

    // Seconds between two decisions of monsters, and of the zones that hold them.
    [Optional] public float m_monsterAIUpdateTime = 1;
    [Optional] public float m_zoneAIUpdateTime = 1;

    [Optional] public float cameraShakePower = 1;
    [Optional] public int cameraShakeVibrato = 20;
    [Optional] public float cameraShakeRandomize = 90;
    [Optional] public float returnCameraSpinSpeed = -60;

    /// <summary>Below this share of the screen a character is not drawn.</summary>
    [Optional] public float m_characterCulledValue = 0.011f;

    // The dash: from one speed to another, and how long it may last.
    [Optional] public float m_dashSpeedFrom = 10;
    [Optional] public float m_dashSpeedTo = 30;
    [Optional] public float m_dashSpeedDuration = 0.15f;
    [Optional] public Ease m_dashSpeedEase = Ease.InQuad;
    [Optional] public float m_dashMaxTime = 2;
    [Optional] public float m_airborneTime = 0.28f;

    [Optional] public float fieldBossFuryDelay = 5;
    [Optional] public float fieldBossFuryDuration = 20;
    [Optional] public float fieldBossFuryAdjustMoveSpeed = 10;
    [Optional] public float fieldBossFuryAdjustAttackSpeed = 300;

    /// <summary>From so many resources on, loading a cut-scene shows a sign of life.</summary>
    [Optional] public int appearLoadingIndicatorCount = 40;

    /// <summary>A sound that is played again within so many seconds is left out.</summary>
    [Optional] public bool BlockRapidSound;
    [Optional] public float BlockRapidSoundDuration = 0.1f;

    /// <summary>How far automatic play looks for enemies; it sees them all in the sanctum, in raids, sieges and skirmishes, in a guild's hall, in the colosseum, on the battlefield, and in a holy war unless he is led to an altar.</summary>
    public float AdjustedPlayerAutoTargetRange => SceneType switch
    {
        SceneData.SceneType.SiegeWar when SiegeManager.instance.UseAutoChase => OnTheWay,
        SceneData.SceneType.HolyWar when !ConflictManager.instance.UseAutoConflictChase => WholeScene,
        SceneData.SceneType.EternalSanctum or SceneData.SceneType.EternalSanctum_Guild or SceneData.SceneType.SiegeWar or SceneData.SceneType.SiegeSkirmish
            or SceneData.SceneType.DungeonPartyRaid or SceneData.SceneType.GuildDungeon or SceneData.SceneType.GuildHall or SceneData.SceneType.DimensionRaid
            or SceneData.SceneType.ArenaColosseum or SceneData.SceneType.BattleField => WholeScene,
        _ => PlayerAutoTargetRange,
    };

    /// <summary>Beyond it, a target that the player chose is let go; in an arena never.</summary>
    public int ManualTargetReleaseDistance => SceneType is SceneData.SceneType.ArenaColosseum or SceneData.SceneType.ArenaPvp
        ? Nowhere
        : m_manualTargetReleaseDistance;

    private const float WholeScene = 100;

    /// <summary>Who is led to a place fights only whom he meets.</summary>
    private const float OnTheWay = 10;
    private const int Nowhere = 10_000_000;

    private static SceneData.SceneType SceneType =>
        SceneManager.instance is var scenes && scenes.Exists() ? scenes.CurrentScene?.Type ?? SceneData.SceneType.None : SceneData.SceneType.None;
}

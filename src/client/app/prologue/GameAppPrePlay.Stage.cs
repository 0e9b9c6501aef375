/*
 * Sets the stage of the prologue and runs its boss fight. PostLoadScene prepares camera rig and
 * music, and LoadMonster builds the hidden boss. After the choice of a realm CoLoad waits for the
 * scene, builds gate, hero and screens in that order, and starts the boss's film. BeginFight then
 * starts the clock and two things that work on the boss's health: CoBurnOut lowers it in the
 * second half, and OnBossHealthChanged brings on the second phase. The parts share
 * m_MonsterObject, m_PlayerController and the chosen realm.
 */
using System.Collections;
using System.Numerics;
using Engine;

// The stage: its camera, the hero, the boss, and the player's screens.
public sealed partial class GameAppPrePlay
{
    private const int BossIndex = 6003510;
    private const int TarskHeroIndex = 1000110;
    private const int HollinHeroIndex = 1000006;
    private const string MapGate = "Gate";
    /// <summary>
    /// SetOnHero gives this number to the boss as its target, so it must be the one that LoadPlayer
    /// sets on the hero.
    /// </summary>
    private const uint HeroActorID = 1;
    private const uint BossActorID = 2;

    /// <summary>More than any boss can take.</summary>
    private const int HeroHealth = int.MaxValue;

    /// <summary>The hero that a realm offers.</summary>
    [Record]
    public sealed class Hero
    {
        public SceneObject Prefab;
        public StateMachine CameraAnimation;

        /// <summary>The row with which the talk before the fight begins.</summary>
        public int EventSay;
        /// <summary>
        /// Paired by position with SkillLevels. The pairing stops at the shorter list: four skills
        /// with three levels give three skills.
        /// </summary>
        public int[] Skills = [];
        public int[] SkillLevels = [];

        /// <summary>The realm's own gate, in place of the one that the map has.</summary>
        [Optional] public SceneObject? Gate;
    }

    /// <summary>From a share of its health down the boss looks and fights like this.</summary>
    [Record]
    public sealed class Phase
    {
        /// <summary>
        /// In percent of the boss's maximum health, from 0 to 100.
        /// </summary>
        public int HpRatio;
        public string PrefabName = "";
        public int Attack;
        public int[] Skills = [];
        public int SkillFury;
        public Color Glow;

        /// <summary>
        /// Needs at least three entries in Skills, or the indexing throws; further ones are
        /// ignored.
        /// </summary>
        public MobPhaseEntryData ToEntry() => new()
        {
            PrefabName = PrefabName,
            Attack01 = Attack,
            Skill01 = Skills[0],
            Skill02 = Skills[1],
            Skill03 = Skills[2],
            SkillFury = SkillFury,
        };
    }

    /// <summary>
    /// Set by LoadMonster. CoLoad hands it to the field and the status bar, and the fight takes for
    /// granted that it is there.
    /// </summary>
    private MonsterObject? m_MonsterObject;
    private PlayerController? m_PlayerController;
    private UI_DailyDungeonWave? m_UIDailyDungeonWave;

    public Vector3 m_HeroStartPosition;
    public Vector3 m_BossStartPosition;
    public int m_PlayerLevel = 30;

    /// <summary>Seconds after which the boss falls by itself.</summary>
    public float m_GameTime = 90;
    public Hero m_Tarsk = new();
    public Hero m_Hollin = new();
    public SceneObject m_RaidBossPrefab;

    public Phase m_BossPhase = new();

    /// <summary>The music of the choice, and of the fight.</summary>
    public string m_RealmMusic = "";
    public string m_FightMusic = "";

    public UI_BossStatus m_UIBossStatus;
    public SceneObject m_UIDamageParent;

    /// <summary>On the hint of the controls: what the chosen hero's buttons look like.</summary>
    public Image m_ControlAttackIcon;
    public Image[] m_ControlSkillIcons = [];

    public DirectionPadTouchArea? UIPadTouchArea { get; private set; }
    public UI_PlayActionButtons? UIPlayActionButtons { get; private set; }
    public UI_DamageManager? UIDamageManager { get; private set; }

    /// <summary>
    /// Every realm other than TARSK gives Hollin. MakeHeroData makes the same choice for the table
    /// index, so the two must be changed together.
    /// </summary>
    private Hero Chosen => m_SelectRealm == E_REALM.TARSK ? m_Tarsk : m_Hollin;

    /// <summary>
    /// Despite the name, each call places a new copy in the layer; none is kept here, so the caller
    /// should hold on to the one it gets.
    /// </summary>
    public UI_CinemaMask GetCinemaMask() => Make<UI_CinemaMask>(m_MovieUILayer);

    public UI_BossIntro GetBossIntro() => Make<UI_BossIntro>(m_MovieUILayer);

    public UI_Gauge_CastingBar GetCastingBar() => Make<UI_Gauge_CastingBar>(m_UserUILayer);

    /// <param name="template">If it is not the one of the class.</param>
    private static T Make<T>(Box layer, string? template = null) where T : UIBase =>
        Assets.Load<T>(template ?? typeof(T).Name)!.Owner.Copy(layer.Owner).Get<T>()!;

    private void PostLoadScene()
    {
        SceneManager.instance.BuildCameraRig();
        SceneManager.instance.CurrentBattleContentType.Value = BattleContentType.DungeonPartyRaid;
        SceneManager.instance.LoadSceneInfoObject();
        SoundManager.instance.RegisterBGMFromScene();
        PlayMusic(m_RealmMusic);
    }

    private static void PlayMusic(string key) => SoundManager.instance.PlayBGM([new AudioKey(key)], resetSequence: true);

    private void LoadMonster()
    {
        var body = m_RaidBossPrefab.Copy();
        body.Position = m_BossStartPosition;
        var (boss, data) = (body.Add<MonsterObject>(), new MonsterObjectData());
        data.SetTableData(MonsterDataTable.instance.GetItemFromPool(BossIndex));
        // The prefab must have a child called Object, which becomes the base object before the
        // data and components are set up.
        boss.BaseObject = body.FindPath("Object");
        boss.InitData(data, true);
        boss.InitComponent_Monster();
        boss.InitEffectAdapter();
        // Turned half round, while the hero is placed with no rotation.
        boss.Controllers.BController.API_SetPosition(m_BossStartPosition, new Vector3(0, 180, 0));
        boss.SetActorID(BossActorID);
        ActorManager.instance.Add(boss);
        // Hidden only after it has been set up and registered, so other code can already find it
        // before it is seen.
        boss.Owner.Active = false;
        m_MonsterObject = boss;
    }

    /// <summary>Runs after the choice of a realm.</summary>
    private IEnumerator CoLoad()
    {
        // Lets at least one frame pass, even when the scene is ready from the start.
        do
            yield return null;
        while (!m_isSceneReady);

        BuildGate();
        // The hero must come before the screens: LoadUI uses m_PlayerController and the player
        // that CharacterManager was given here.
        LoadPlayer();
        LoadUI();
        FieldManager.instance.FieldBoss = m_MonsterObject;
        UI_BossStatus.PrePlayShow(m_UIBossStatus, m_MonsterObject, 0, 0);
        m_UIBossStatus.Owner.Active = true;
        m_LoadingImg.Active = false;
        MovieSceneManager.instance.PlayMoveScene(
            BOSS_APPER_MOVIE_INDEX, MovieSceneManager.PlayMode.StopAndPlay, MovieSceneComplete, MovieSceneResourcesLoadComplete);
    }

    private void BuildGate()
    {
        // A realm without a gate of its own keeps the one from the map.
        if (!Chosen.Gate.Exists())
            return;

        // The map's gate is removed if it is found; the realm's gate is placed in either case.
        if (Loaded.Object(MapGate) is var gate && gate.Exists())
            gate.Destroy();
        Chosen.Gate.Copy();
    }

    private void LoadPlayer()
    {
        var body = Chosen.Prefab.Copy();
        body.Position = m_HeroStartPosition;
        var hero = body.Add<CharacterObject>();
        hero.CharacterType = CharacterTypes.Player;
        hero.BaseObject = body.FindPath("Object")!;
        // The model is moved under the base object first, because the next line looks for the
        // effect group below that object.
        body.FindPath("Model")!.SetParent(hero.BaseObject);
        hero.m_effectHelperGroup = hero.BaseObject.GetBelow<EffectHelperGroup>();
        hero.InitData(MakeHeroData(), updateChangeLevel: false);
        hero.InitComponent_Player(CharacterTypes.Player);
        CharacterManager.instance.SetPlayer(hero);
        hero.UpdateEquipEffect();

        m_PlayerController = (PlayerController)hero.Controllers.BController;
        m_PlayerController.API_SetPosition(m_HeroStartPosition, Vector3.Zero);
        // The chosen hero's camera animation is put in place before the camera is initialised.
        CameraController.instance.m_transformer!.Machine = Chosen.CameraAnimation;
        CameraController.instance.InitCamera();
        hero.CharacterData.CharacterNumber = CHARACTER_NUMBER;
        if (SceneManager.instance.SceneInfo is var info && info.Exists())
            info.playerCharacter = hero;
        hero.SetActorID(HeroActorID);
        ActorManager.instance.Add(hero);
    }

    private CharacterObjectData MakeHeroData()
    {
        var index = m_SelectRealm == E_REALM.TARSK ? TarskHeroIndex : HollinHeroIndex;
        var data = new CharacterObjectData();
        data.SetSkillPresetSub(new()
        {
            charSlotSkillArr = [.. Chosen.Skills.Zip(Chosen.SkillLevels, static (skill, level) => new SkillInfo { index = skill, levelIndex = level })],
        });
        data.SetTableData(CharacterDataTable.instance.GetItemFromPool(index));
        // The health passed here is HeroHealth, so the hero's level does not make him mortal in
        // this fight.
        data.SetCharacterStatusData(CharacterStatusDataTable.instance.GetItem(index, m_PlayerLevel), showLevelupNow: true, HeroHealth);
        return data;
    }

    private void LoadUI()
    {
        UIPadTouchArea = Make<DirectionPadTouchArea>(m_UserUILayer);
        UIPlayActionButtons = Make<UI_PlayActionButtons>(m_UserUILayer, "UI_PrePlay_PlayActionButtons");
        UIDamageManager = Make<UI_DamageManager>(m_UserUILayer);
        UIDamageManager.UIDamagePrepareStack(m_UIDamageParent);
        m_UIDailyDungeonWave = Make<UI_DailyDungeonWave>(m_UserUILayer);
        // Relies on LoadPlayer having stored the controller; the exclamation marks here silence
        // the compiler and check nothing at run time.
        m_PlayerController!.Owner.Get<GameCommandTranslator>()!.InitInputListener();
        ShowControls(CharacterManager.instance.Player!.Controllers.ActiveSkillController);
        m_UIButtonSound.ButtonClickAudioKey = new(m_UIButtonSound.ButtonOnClickSoundPath);
    }

    private void ShowControls(ActiveSkillController skills)
    {
        m_ControlAttackIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(skills.Attacks[0]!.Icon);
        // The number of icons sets the length of the loop, so each icon needs a skill at the same
        // position.
        for (var i = 0; i < m_ControlSkillIcons.Length; i++)
            m_ControlSkillIcons[i].Sprite = GameResourceManager.instance.GetSpriteFromPool(skills.Skills[i]!.Icon);
    }

    /// <summary>From now on the camera looks past the hero at the boss.</summary>
    private void WatchBoss()
    {
        FieldManager.instance.AllowFieldBossBattle = true;
        FieldManager.instance.OnFieldBossBattleStateChanged(true, m_MonsterObject!.Owner.Position);
    }

    private void BeginFight()
    {
        m_UIDailyDungeonWave!.UpdateExpiredTime(m_GameTime);
        // When the clock runs out GameSkip is called; CoBurnOut by itself never brings the health
        // to zero.
        m_UIDailyDungeonWave.OnFinishTime.Add(GameSkip);

        var boss = m_MonsterObject!;
        SetOnHero(boss);
        boss.OwnerCharacterNumber = CHARACTER_NUMBER;
        // Removed again by OnBossHealthChanged as soon as the threshold is reached, so the second
        // phase comes on only once.
        boss.LivingData.Health.AddListenerDelegate(OnBossHealthChanged, getValue: false);
        Run(CoBurnOut(boss));
    }

    /// <summary>In the second half of the time its own fire consumes the boss: whoever cannot beat it sees why it falls.</summary>
    private IEnumerator CoBurnOut(MonsterObject boss)
    {
        var (health, half) = (boss.LivingData.Health, m_GameTime / 2);
        yield return Wait.Seconds(half);
        // With m_GameTime at 90, half is 45: after 45 seconds the limit starts at 44/45 of the
        // maximum and falls by 1/45 each second. The last step leaves 1/45, a second before the
        // clock ends.
        for (var left = half - 1; left > 0 && !boss.IsDie(); left--)
        {
            var limit = boss.LivingData.MaxHealth.Value * left / half;
            // The limit only ever lowers the health; a boss that the player has already brought
            // below it is left alone.
            if (health.Value > limit)
            {
                // The damage shown is the gap to the limit, so it must be worked out before the
                // health is overwritten.
                EffectManager.instance.CreateEffectDamage(health.Value - limit, null, boss, null, UI_Damage.EffectType.NONE);
                boss.FlashHit();
                // This is the same value that OnBossHealthChanged listens to, so the fire can
                // bring on the second phase as well as the hero's blows.
                health.Value = limit;
            }
            yield return Wait.Seconds(1);
        }
    }

    private static void SetOnHero(MonsterObject boss)
    {
        // Start and goal are the same place: the boss does not move, and the call serves to give
        // it the hero as its target.
        var place = boss.Owner.Position;
        ((MonsterController)boss.Controllers.BController).SetMoveToFromServer(place, place, HeroActorID);
    }

    private void OnBossHealthChanged(float health, ParameterType parameter)
    {
        var boss = m_MonsterObject!;
        // Multiplied out to avoid a division. With a maximum of 1000 and HpRatio 50, a health of
        // 501 returns here, while exactly 500 goes on.
        if (boss.IsDie() || health * 100 > boss.LivingData.MaxHealth.Value * m_BossPhase.HpRatio)
            return;

        boss.LivingData.Health.RemoveListenerDelegate(OnBossHealthChanged);
        // Handed to After rather than called directly, so that the boss is not replaced in the
        // midst of its own health notification.
        After(0, EnterSecondPhase);
    }

    /// <summary>It changes with a roar that throws the hero back.</summary>
    private void EnterSecondPhase()
    {
        var boss = m_MonsterObject!;
        // Checked again, because the boss may have died or the ending may have begun since the
        // change was ordered.
        if (!boss.Exists() || boss.IsDie() || m_isEnding)
            return;

        // The new body comes first; the glow, the target and the furious skill are set afterwards,
        // so that they apply to the boss in its new form.
        MonsterManager.instance.ReplaceMonsterObject(boss, m_BossPhase.ToEntry());
        boss.MonsterEffectAdapter!.rimColor.destinationValue = m_BossPhase.Glow;
        SetOnHero(boss);
        boss.SetAiState(AIStateTypes.SkillFury);
    }
}

/*
 * Draws one marker from m_uiData, where mapIndex and realmFor are the input and the other values
 * are derived. UpdateView first lets CopySceneData renew those values, switches the marker off if
 * the scene has no row, and otherwise sets realm, lock, signs and flags. Clicks on the title rely
 * on the values of the last update. The hot time runs apart from this: while the marker is
 * enabled, a change of the event data and a timer both refresh it.
 */
using Engine;

/// <summary>A field on the map of the world: whose it is, whether the player may go there, and what is going on. A click asks to travel.</summary>
public sealed class UI_RealmLocal : BComponent
{
    private const float HotTimeSeconds = 0.5f;
    /// <summary>
    /// Being a constant, it can serve as a pattern in the switch of UpdateRealm.
    /// </summary>
    private const E_REALM Town = (E_REALM)4;
    private static readonly Color LockedName = new(0.37f, 0.37f, 0.37f);

    /// <summary>
    /// The label's own colour, kept from the first update, because the label itself may be grey
    /// afterwards.
    /// </summary>
    private Color? nameColor;

    public UIData m_uiData = new();
    public Image m_imglockLand;
    public Image m_imgLockIcon;
    public Image m_imgUserSign;
    public Label m_txtMapName;
    public Label m_RiskTypeText;
    public Image m_imgRiskBattleEffect;
    public Image m_imgRiskTypeIcon;
    public Image m_imgQuestType1;
    public Image m_imgHotTimeEventSign;
    public Label m_hotTimeRemainTime;

    /// <summary>The flags of Tarsk and of Hollin.</summary>
    [Optional] public SceneObject[] m_HolyWarRealm = [];

    private static E_REALM OwnRealm => (E_REALM)(UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 0);

    public bool IsUserSelected => m_uiData.isSelected;

    public void UpdateView()
    {
        // Everything below reads the values renewed here, so this has to come first.
        m_uiData.CopySceneData(m_uiData.mapIndex);
        Owner.Active = m_uiData.isUsed;
        if (!m_uiData.isUsed)
            return;

        UpdateRealm();
        UpdateLock();
        m_imgUserSign.ShowIf(m_uiData.isSelected);
        m_imgUserSign.Owner.LocalRotation = MapMarkers.Clockwise(180);
        m_imgRiskBattleEffect.ShowIf(m_uiData.isSelected);
        m_imgQuestType1.ShowIf(m_uiData.hasQuest);

        var holder = ConflictManager.instance.GetHolyWarResult(m_uiData.mapIndex);
        // Entry i belongs to the realm with the value i + 1: a holder of 1 shows entry 0 and hides
        // entry 1, and a holder of 0 hides both. With an empty array nothing happens.
        for (var i = 0; i < m_HolyWarRealm.Length; i++)
            m_HolyWarRealm[i].Active = (int)holder == i + 1;
    }

    public void OnClick_Title()
    {
        if (!m_uiData.isUsed)
            return;

        if (m_uiData.isLock)
            UI_SystemMessage.Show(WhyLocked(SceneDataTable.instance.Get(m_uiData.mapIndex)!));
        else
            SceneManager.instance.AskToMoveScene(m_uiData.mapIndex, static _ => { });
    }

    public void OnClickHotTimeButton() => UI_HotTimeInfo_Popup.Show(m_uiData.mapIndex);

    protected override void WhenEnabled()
    {
        WhileShown.Bind(UserDataStorage.EventHotTimeInfo, OnHotTimeChanged);
        // The binding reports changed event data; the timer lets the remaining time count down in
        // between.
        Every(HotTimeSeconds, HotTimeSeconds, UpdateHotTimeUI);
    }

    protected override void WhenDisabled() => CancelTimers();

    /// <summary>
    /// The first reason that applies wins: realm, then level, then story. With a limit of 30, a
    /// character of level 25 gets the level text. Without a selected character the comparison with
    /// null is false, so the story text is given.
    /// </summary>
    private static string WhyLocked(SceneData field) =>
        !field.IsOpenFor(OwnRealm) ? TextEnum.UI_RealmMap_Foreign.Text()
        : CharacterManager.instance.GetSelectedCharacterObjectData()?.Level < field.LimitLevel ? TextEnum.UI_RealmMap_Level.Text(field.LimitLevel)
        : TextEnum.UI_RealmMap_Story.Text();

    private void UpdateRealm()
    {
        // The value 3 has no case of its own: it takes the last one, as does any value not named
        // above it.
        var (label, icon, color) = m_uiData.realmFor switch
        {
            E_REALM.TARSK => (TextEnum.UI_RealmLocal_15000179, "Icon_MapMarkVesmor", UtilCode.GetRealmColor(E_REALM.TARSK)),
            E_REALM.HOLLIN => (TextEnum.UI_RealmLocal_15000180, "Icon_MapMarkCalidre", UtilCode.GetRealmColor(E_REALM.HOLLIN)),
            Town => (TextEnum.UI_RealmLocal_1000010, "Icon_MapMarkTown", Color.FromRgb(0xF4C300).WithAlpha(200 / 255f)),
            _ => (TextEnum.UI_RealmLocal_15000181, "Icon_MapMarkDispute", Color.FromRgb(0xF00000)),
        };
        m_RiskTypeText.Text = TextDataTable.instance.GetText(label);
        m_RiskTypeText.Color = m_imgRiskBattleEffect.Color = color;
        m_imgRiskTypeIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(icon);
    }

    private void UpdateLock()
    {
        // The same image serves a locked field and the player's own; its clip runs only on the
        // latter. The image's object must carry a Clip, or the next line fails.
        m_imglockLand.ShowIf(m_uiData.isLock || m_uiData.isSelected);
        m_imglockLand.Owner.Get<Clip>()!.Enabled = m_uiData.isSelected;

        // The other realm's fields never open, so they show no lock.
        m_imgLockIcon.ShowIf(m_uiData.isLock && SceneDataTable.instance.Get(m_uiData.mapIndex)!.IsOpenFor(OwnRealm));
        // This must be read before the next line may paint the name grey. On later calls the
        // stored colour is kept, so an unlocked field gets its first colour back.
        nameColor ??= m_txtMapName.Color;
        m_txtMapName.Color = m_uiData.isLock ? LockedName : nameColor.Value;
        m_txtMapName.Text = m_uiData.mapName;
    }

    private void OnHotTimeChanged(EventHotTimeInfomation info, ParameterType param) => UpdateHotTimeUI();

    private void UpdateHotTimeUI()
    {
        // Zero means no hot time, which hides the sign and leaves the text alone. One hour, five
        // minutes and nine seconds show as 01:05:09.
        var time = UserDataStorage.EventHotTimeInfo.Value.GetRemainTime(m_uiData.mapIndex);
        m_imgHotTimeEventSign.ShowIf(time != TimeSpan.Zero);
        if (time != TimeSpan.Zero)
            m_hotTimeRemainTime.Text = $"{time.Hours:00}:{time.Minutes:00}:{time.Seconds:00}";
    }

    [Record]
    public sealed class UIData
    {
        public int mapIndex;

        /// <summary>Beside the two realms, 3 is a disputed field and 4 a town.</summary>
        public E_REALM realmFor;

        public bool isUsed { get; private set; }
        public bool isLock { get; private set; }

        /// <summary>The player is there.</summary>
        public bool isSelected { get; private set; }
        public bool hasQuest { get; private set; }
        public string mapName { get; private set; } = "";

        /// <summary>
        /// An id without a row gives an unused marker with an empty name, neither selected nor with
        /// a quest. The last two values read isUsed, so it has to be assigned before them.
        /// </summary>
        public void CopySceneData(int sceneID)
        {
            var scene = SceneDataTable.instance.Get(sceneID);
            (mapIndex, isUsed, mapName) = (sceneID, scene is not null, scene?.SceneNameWithOrder ?? "");
            isLock = SceneManager.instance.CheckLock(scene);
            isSelected = isUsed && SceneManager.instance.CurrentScene?.SceneID == sceneID;
            hasQuest = isUsed && QuestManager.instance.CurMainQuest?.QuestGroupData.RefMapIndex == sceneID;
        }
    }
}

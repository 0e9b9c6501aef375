/*
 * Fills the lobby panel with the selected character's emblem, level, totals and title, and opens
 * the screens behind its buttons. WhenEnabled sets up the bindings that last while the panel is
 * shown, then recalculates the character, notifies the other views and starts the preview, which
 * WhenDisabled stops. Without a selected character it ends early, with neither preview nor
 * indicator binding.
 */
using Engine;
using static SystemDefine.SpecialSpriteNames;

/// <summary>The lobby's panel: who the character is, and the ways to its equipment, its profile and the other characters.</summary>
public sealed class UI_Dashboard : PageScreen
{
    public Image m_realm, m_realmBackground;
    public Label m_levelAndJob, m_nickname, m_attackPointTotal, m_defencePointTotal, m_titleName;
    [KeyedBy(typeof(MenuTypes))] public UI_DashboardButton[] m_menuPackages = [];

    /// <summary>
    /// The numbers are positions in m_menuPackages, so they must keep to the order of that array.
    /// </summary>
    public enum MenuTypes
    {
        Characters = 0,
        Equipment = 1,
        Wiki = 2,
    }

    /// <summary>
    /// Also null when the manager itself doesn't exist, so callers need just one check.
    /// </summary>
    private static CharacterObjectData? Selected => CharacterManager.instance.Exists() ? CharacterManager.instance.GetSelectedCharacterObjectData() : null;

    public void OnClickCharacters() => SceneManager.ReturnToCharacters();

    public void OnClickEquipment() => UIManager.instance.PageController.Open<UIPage_Inventory>();

    public void OnClickWiki() => UIManager.instance.PageController.Open<UIPage_Wiki>();

    public void OnClickDetailInfo()
    {
        // The request needs both the account's user number in the realm and the character number;
        // if either is missing, the click does nothing.
        if (Selected is { } character && UserDataStorage.AccountInfo.Value.SelectedRealm is { } realm)
            PacketFlow_Friend.Send_CS_CharacterPublicInfo(realm.UserNumber, character.CharacterNumber);
    }

    protected override void WhenEnabled()
    {
        WhileShown.BindStatus(_ => UpdateCharacterStatus());
        WhileShown.BindTitle(UpdateCharacterTitle);
        WhileShown.Add(CharacterTitleDataTable.instance.OnChangedItemList, UpdateCharacterTitle);
        // The wiki button is hidden while the tutorial asset bundle is in use.
        if (AssetBundleCollector.instance.IsTutorialAssetBundle)
            m_menuPackages[(int)MenuTypes.Wiki].ShowIf(false);
        if (Selected is not { } character)
            return;

        UpdateCharacterSelected(character);
        UpdatePreviewController();
        UpdateCharacterTitle();
        WhileShown.Bind(character.LevelChanged, (_, _) => UpdateCharacterStatus());
        WhileShown.Bind(IndicatorTarget.Inventory, m_menuPackages[(int)MenuTypes.Equipment].SetIndicatorState);
        Main_Lobby.SetLobbySceneActive(true);
    }

    protected override void WhenDisabled()
    {
        CrashReporter.instance.Log("PreviewController.Disable : UI_Dashboard.Dispose");
        // The manager may already be gone when the panel is disabled, for example while the game
        // shuts down.
        if (UIManager.instance.Exists())
            UIManager.instance.PreviewSystem.Disable();
    }

    /// <summary>
    /// Recalculates first and notifies afterwards, so that listeners such as UI_CharacterStatus
    /// read current figures. The notifications go out even if no value has changed, to make the
    /// views redraw.
    /// </summary>
    private static void UpdateCharacterSelected(CharacterObjectData character)
    {
        character.CalcStatusCurrent();
        CharacterManager.instance.CharacterObjectDataList.NotifyValueChange(ParameterType.None);
        CharacterManager.instance.SelectedCharacterNumber.NotifyValueChange(ParameterType.None);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
    }

    private static void UpdatePreviewController()
    {
        CrashReporter.instance.Log("PreviewController.Enable : UI_DashBoard.UpdatePreviewController");
        Main_Lobby.Instance.EnablePreview(Main_Lobby.Instance.PreviewStyles.Lobby);
    }

    private void UpdateCharacterTitle() => m_titleName.WriteTitle(Selected, TextEnum.MESSAGE_UI_Dashboard_02);

    private void UpdateCharacterStatus()
    {
        if (Selected is not { Record: { } record } character)
            return;

        character.CalcStatusCurrent();
        ItemLooks.SetSprite(m_realm, record.IconClassEmblem + "_InGame");
        // A realm other than TARSK gets the Hollin background.
        ItemLooks.SetSprite(m_realmBackground, record.Realm == (int)E_REALM.TARSK ? RealmTarskBackground : RealmHollinBackground);
        m_levelAndJob.Text = TextEnum.MESSAGE_UI_ArenaReady_01.Text(character.Level, character.CharacterNick);
        m_nickname.Text = record.Name;
        m_attackPointTotal.Text = StringUtil.StringThousandsSeperate(character.TotalAttack);
        m_defencePointTotal.Text = StringUtil.StringThousandsSeperate(character.TotalDefence);
    }
}

/*
 * Shows another player's character, on the lobby's stage in the lobby and with a figure of its own
 * elsewhere. SetFieldInventoryMode does the work: it stores the character in the static
 * characterObjectData, rebuilds the figure and refreshes the currencies and the info panel. OnShow
 * runs it for the character already stored, so that has to be set before the page is shown. OnOpen
 * hides the season event screen and hooks the awakening preview; OnClose undoes both and puts the
 * player's own character back.
 */
using Engine;

/// <summary>Another character's figure, gear and stats. It opens when the server has sent the character's profile.</summary>
public class UIPage_Visit : UIPage_Figure
{
    private static CharacterObject? m_FieldPreviewCharacterObject;
    private UI_Friend_PlayerInfo? m_friendPlayerInfo;
    private bool m_IsShowSeasonEvent;

    public static XAction Opened { get; } = new();
    public static XAction Closed { get; } = new();

    /// <summary>The visited character; after a visit, the player's own.</summary>
    public static CharacterObjectData? characterObjectData { get; set; }

    /// <summary>
    /// Compares two nullable numbers: if only one is missing he counts as a stranger, if both are
    /// missing he does not.
    /// </summary>
    private static bool IsStranger => characterObjectData?.UserNumber != UserDataStorage.AccountInfo.Value.SelectedRealm?.UserNumber;

    /// <summary>The visited character's figure; in the lobby, the one on its stage.</summary>
    public static CharacterObject? GetOtherUserCharacterObject() =>
        IsInLobby && Main_Lobby.Instance.PreviewCharacter is var figure && figure.Exists() ? figure.Get<CharacterObject>() : m_FieldPreviewCharacterObject;

    /// <summary>
    /// The present figure goes first in either case, so repeated calls do not pile figures up.
    /// Without a stored character, enabling only clears.
    /// </summary>
    public static void EnablePreviewCharacter(bool enable)
    {
        DestroyFigure(m_FieldPreviewCharacterObject);
        m_FieldPreviewCharacterObject = enable && characterObjectData is { } character ? CreateFigure(character) : null;
    }

    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_29;

    public override CurrencyType[] GetViewingCurrencyTypes() => IsStranger ? [] : base.GetViewingCurrencyTypes();

    /// <summary>
    /// Only switching on in the lobby goes to Main_Lobby; switching off goes to the base class
    /// everywhere.
    /// </summary>
    public override void EnablePreviewSystem(bool enable, PreviewStyles style, SceneObject? model)
    {
        if (enable && IsInLobby)
            Main_Lobby.Instance.EnablePreview(model, style);
        else
            base.EnablePreviewSystem(enable, style, model);
    }

    public virtual void SetFieldInventoryMode(CharacterObjectData data)
    {
        // Stored first, because ShowFigure and GetViewingCurrencyTypes read the static property
        // and not the parameter.
        characterObjectData = data;
        ShowFigure();
        if (UIManager.instance.uiGameSystemTopBar.currencyCollection is var currencies && currencies.Exists())
            currencies.UpdateCurrencyOrder(GetViewingCurrencyTypes());
        if (m_friendPlayerInfo.Exists())
            m_friendPlayerInfo.UpdateView(data);
    }

    public void UpdateAwakenSoulItemPreview(bool activeAwakenObj)
    {
        if (GetOtherUserCharacterObject() is var figure && !figure.Exists())
            return;

        var canTransform = figure.CanAwakenTransform();
        if (canTransform)
        {
            CharacterManager.instance.CreateAwakenTransformObject(figure, useHighQualityModel: true);
            figure.ShowTransformed(activeAwakenObj);
        }
        // The soul item style is for the transformed figure only. Switching the mode off, or a
        // figure that cannot transform, leads to the plain preview.
        if (canTransform && activeAwakenObj)
            EnablePreviewSystem(true, UIManager.instance.GetSoulItemInventoryStyle(figure.CharacterData.CharacterTableIndex), figure.Owner);
        else
            PreviewFigure(figure);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        m_friendPlayerInfo = LoadUI<UI_Friend_PlayerInfo>();
        OnPrevEvent = m_parent.BackTo;
        Opened.DoEach();
        // Has to be read before the next line hides the screen. OnClose shows it again only if it
        // was active here.
        m_IsShowSeasonEvent = PacketFlow.TryGetScreen<UI_SeasonEventMain>(out var season) && season.Owner.Active;
        season.ShowIf(false);
        UI_AwakenSoulEquipmentPreview.OnOpenAwakenSoulItemMode.Add(UpdateAwakenSoulItemPreview);
    }

    protected override void OnShow()
    {
        base.OnShow();
        if (characterObjectData is { } visited)
            SetFieldInventoryMode(visited);
    }

    protected override void LeaveStage()
    {
        base.LeaveStage();
        EnablePreviewCharacter(false);
    }

    protected override void OnClose()
    {
        CrashReporter.instance.Log("PreviewController.Disable : UIPage_Visit.OnClose");
        base.OnClose();
        CrashReporter.instance.Log("PreviewController.Enable : UIPage_Visit.OnClose.EnablePreviewSystem(false)");
        UI_AwakenSoulEquipmentPreview.OnOpenAwakenSoulItemMode.Remove(UpdateAwakenSoulItemPreview);
        (m_friendPlayerInfo, characterObjectData) = (null, Selected);
        // Raised after the reset above, so listeners that read characterObjectData find the
        // player's own character.
        Closed.DoEach();
        if (m_IsShowSeasonEvent)
            UIManager.instance.GetLoadedUI<UI_SeasonEventMain>().ShowIf(true);
    }

    private void ShowFigure()
    {
        // Removes the figure of an earlier visit before either branch builds a new one. In the
        // lobby the field figure therefore stays null.
        LeaveStage();
        CrashReporter.instance.Log($"PreviewController.Enable : UIPage_Visit.SetFieldInventoryMode.EnablePreviewSystem({(IsInLobby ? "false" : "true")})");
        if (IsInLobby)
        {
            SetLobbyInventoryMode(characterObjectData);
            return;
        }
        EnablePreviewCharacter(true);
        SetStage();
        PreviewFigure(m_FieldPreviewCharacterObject);
    }
}

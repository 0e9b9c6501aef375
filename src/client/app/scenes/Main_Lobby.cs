/*
 * Keeps one preview figure and its pet on the lobby stage in step with the selected character, and
 * places the camera that looks at them. Every change to the character list builds the figure anew,
 * as does each enabling after the first. A page may exchange the figure for a while; the hidden
 * one then waits in the preview controller until it is recovered. The figure held here and the one
 * that the controller turns must be the same object, which is why both are set together in
 * Present.
 */
using System.Numerics;
using Engine;

/// <summary>Marks the stage of the lobby, which pages switch off when they have a stage of their own.</summary>
[Addition]
public sealed class LobbyObject : Component;

/// <summary>The stage of the lobby: the selected character stands there with its pet, and many pages show it from their own side.</summary>
public sealed class Main_Lobby : Component
{
    [Record]
    public sealed class PropertyCollection
    {
        /// <summary>
        /// Holds the camera below it. Moving this moves the view, and switching it off puts the
        /// camera out.
        /// </summary>
        public SceneObject m_CameraContainer;
        [Optional] public Animator? m_AnimatorBackgroundImage;

        public SceneObject CameraContainer => m_CameraContainer;
        public Camera? Camera { get; set; }
        public Animator? AnimatorBackgroundImage => m_AnimatorBackgroundImage;
    }

    [Record]
    public sealed class Wiki_Locations
    {
        public SceneObject[] m_CharacterLocations = [];
        public SceneObject[] m_MonsterLocations = [];
        [Optional] public SceneObject? m_SkillPreviewCamera;

        public SceneObject[] CharacterLocations => m_CharacterLocations;
        public SceneObject[] MonsterLocations => m_MonsterLocations;
        public SceneObject? SkillPreviewCamera => m_SkillPreviewCamera;
    }

    [Record]
    public sealed class PropertyCollection_Locations
    {
        /// <summary>
        /// The figure is put here on enabling and whenever a preview is enabled. Its local position
        /// and rotation are what count.
        /// </summary>
        public SceneObject m_LobbyCharacter;
        public SceneObject m_LobbyCameraDefault;
        public SceneObject m_SelectionCameraDefault;
        public SceneObject[] m_SelectionCharacter = [];
        public SceneObject[] m_RaidMainCamera = [];
        [Optional] public Wiki_Locations m_WikiLocations = new();
        public PetManager.PetLocation.BySize m_PetLocation = new();

        public SceneObject LobbyCharacter => m_LobbyCharacter;
        public SceneObject LobbyCameraDefault => m_LobbyCameraDefault;
        public SceneObject SelectionCameraDefault => m_SelectionCameraDefault;
        public SceneObject[] SelectionCharacter => m_SelectionCharacter;
        public SceneObject[] RaidMainCamera => m_RaidMainCamera;
        public Wiki_Locations WikiLocations => m_WikiLocations;
        public PetManager.PetLocation.BySize PetLocation => m_PetLocation;
    }

    [Record]
    public sealed class PropertyCollectionStyles
    {
        [Optional] public PreviewStyles m_Lobby = UIManager.LobbyStyle();
        [Optional] public PreviewStyles m_Inventory = UIManager.InventoryStyle();
        [Optional] public PreviewStyles m_Wiki = UIManager.InventoryStyle();
        [Optional] public PreviewStyles m_Raid = new();
        [Optional] public PreviewStyles m_Arena = new();
        [Optional] public PreviewStyles m_CharacterSelection = new();

        public PreviewStyles Lobby => m_Lobby;
        public PreviewStyles Inventory => m_Inventory;
        public PreviewStyles Wiki => m_Wiki;
        public PreviewStyles Raid => m_Raid;
        public PreviewStyles Arena => m_Arena;
        public PreviewStyles CharacterSelection => m_CharacterSelection;
    }

    /// <summary>
    /// Used for every turn, even when the move itself takes no time.
    /// </summary>
    private const float TurnSeconds = 0.3f;

    private static Main_Lobby? m_Instance;

    /// <summary>
    /// True from creation until the first enabling, which then leaves the building of the figure to
    /// the listener that WhenCreated registers.
    /// </summary>
    private bool nowCreated;
    /// <summary>
    /// The figure shown now. During an exchange this is the temporary one, and the usual one is in
    /// Preview.OriginalPreviewObject.
    /// </summary>
    private SceneObject? m_PreviewCharacter;
    private SceneObject? m_PreviewPet;

    public PropertyCollection m_Properties = new();
    public PropertyCollection_Locations m_Locations = new();
    [Optional] public PropertyCollectionStyles m_PreviewStyles = new();

    /// <summary>Only a lobby has one.</summary>
    public static Main_Lobby Instance
    {
        get
        {
            // Fails when the lobby that was found before has gone with its scene, and then the new
            // one is sought.
            if (m_Instance.Exists())
                return m_Instance;

            var stage = Loaded.Object(nameof(Main_Lobby));
            if (!stage.Exists())
                throw new InvalidOperationException("not found Main_Lobby object");
            m_Instance = stage.Get<Main_Lobby>();
            return m_Instance.Exists() ? m_Instance : throw new InvalidOperationException("not found Main_Lobby component");
        }
    }

    public PropertyCollection Properties => m_Properties;
    public PropertyCollection_Locations Locations => m_Locations;
    public PropertyCollectionStyles PreviewStyles => m_PreviewStyles;
    public SceneObject? PreviewCharacter => m_PreviewCharacter;
    public SceneObject? PreviewPet => m_PreviewPet;

    private static PreviewController Preview => UIManager.instance.PreviewSystem;

    /// <summary>Puts an object where a place of the stage is.</summary>
    public static void SetLocation(SceneObject item, SceneObject place)
    {
        // Copies local values, so the two coincide in the world only if their parents have the
        // same position, rotation and scale.
        item.LocalPosition = place.LocalPosition;
        item.LocalRotation = place.LocalRotation;
    }

    /// <summary>Shows or hides what stands on the stage.</summary>
    public static void SetLobbySceneActive(bool isActive)
    {
        // A scene without such an object is no error: the call then does nothing.
        var stage = Loaded.Object(nameof(LobbyObject));
        if (!stage.Exists())
            return;

        // Only the children are switched; the object itself keeps its state.
        foreach (var child in stage.Children)
            child.Active = isActive;
    }

    /// <summary>What covers the lobby puts its camera out.</summary>
    public static void EnableCamera(bool enable)
    {
        // Does not use Instance, which would throw where there is no lobby.
        if (Loaded.First<Main_Lobby>() is var lobby && lobby.Exists())
            lobby.m_Properties.CameraContainer.Active = enable;
    }

    /// <summary>Shows the selected character as it is now.</summary>
    public void UpdateView_PreviewCharacter()
    {
        // Built before the old figure is destroyed, because the new one takes over its place.
        var model = CreatePreview(CharacterManager.instance.GetSelectedCharacterObjectData(), m_PreviewCharacter);
        if (m_PreviewCharacter.Exists())
            m_PreviewCharacter.DestroyNow();
        // The pet is an object of its own and goes back through its manager, so destroying the
        // figure is not enough.
        if (m_PreviewPet.Exists() && m_PreviewPet.Get<PetObject>() is var pet && pet.Exists())
            PetManager.instance.RemvoePet(pet);
        // Both are cleared before the test below, so that no destroyed object stays behind when
        // there is no character to show.
        m_PreviewPet = null;
        m_PreviewCharacter = null;
        if (!model.Exists())
            return;

        ShowPet(model);
        Present(model.Owner);
        Stand(model.Owner);
    }

    /// <summary>Shows another character, or another look, until <see cref="Recover_PreviewCharacter"/>.</summary>
    public void ExchangeView_PreviewCharacter(CharacterObjectData characterObjectData)
    {
        // If no figure can be made, the present one stays as it is, still visible.
        var model = CreatePreview(characterObjectData, m_PreviewCharacter);
        if (!model.Exists())
            return;

        // Unlike an update, this keeps the old figure, only hidden, so that it can return without
        // being built again.
        Preview.OriginalPreviewObject = m_PreviewCharacter;
        if (m_PreviewCharacter.Exists())
            m_PreviewCharacter.Active = false;
        Stand(model.Owner);
        Present(model.Owner);
    }

    public void Recover_PreviewCharacter()
    {
        var original = Preview.OriginalPreviewObject;
        // When they are the same there is nothing to undo. This also makes a second call harmless,
        // since the first leaves the original as the current figure.
        if (!original.Exists() || original == m_PreviewCharacter)
            return;

        // Must come before Present, which overwrites the only reference held here to the temporary
        // figure.
        if (m_PreviewCharacter.Exists())
            CharacterManager.instance.DestroyCharacter(m_PreviewCharacter, destroyParts: true);
        original.Active = true;
        Present(original);
        Stand(original);
        // An exchange leaves the pet alone, but it may have been hidden meanwhile.
        if (m_PreviewPet.Exists())
            m_PreviewPet.Active = true;
    }

    /// <summary>Puts the figure in its place, and lets the player turn it.</summary>
    public void EnablePreview(PreviewStyles style) => EnablePreview(m_PreviewCharacter, style);

    /// <summary>The same for another figure.</summary>
    public void EnablePreview(SceneObject? figure, PreviewStyles style)
    {
        // Takes the camera below the container, not the main camera that Properties.Camera
        // remembers. Without a figure or a camera nothing is enabled.
        if (!figure.Exists() || m_Properties.CameraContainer.GetBelow<Camera>() is var camera && !camera.Exists())
            return;

        SetLocation(figure, m_Locations.LobbyCharacter);
        Preview.Enable(figure, camera.Owner, m_Properties.CameraContainer, style);
    }

    public void ShowPreviewCharacter(bool show)
    {
        if (!m_PreviewCharacter.Exists())
            return;

        m_PreviewCharacter.Active = show;
        // The idle pose is set anew each time the figure comes back into view.
        if (show)
            Stand(m_PreviewCharacter);
    }

    public void ShowBackgoundImage(bool visible)
    {
        // The animator's flag means hidden, hence the reversal: visible as true sets it to false.
        if (m_Properties.AnimatorBackgroundImage is var animator && animator.Exists())
            animator.Set(AnimatorHash.BGHide, !visible);
    }

    /// <param name="time">Seconds of the way; the turn always takes its time.</param>
    public void MoveTo(SceneObject item, SceneObject place, float time)
    {
        // Zero or less jumps straight to the place. Both position and angles are those of the
        // world, unlike in SetLocation.
        if (time > 0)
            item.MoveTo(place.Position, time).Eased(Ease.OutExpo);
        else
            item.Position = place.Position;
        item.TurnTo(place.WorldAngles, TurnSeconds).Eased(Ease.OutExpo);
    }

    /// <summary>
    /// With a time of 0 the camera is at the place at once, but still turns towards its direction
    /// for 0.3 seconds.
    /// </summary>
    public void SetCameraLocation(SceneObject place) => MoveTo(m_Properties.CameraContainer, place, 0);

    public void OnRealmNameChangeCompleted() => UIManager.instance.PageController.BackTo<UIPage_Lobby>();

    protected override void WhenCreated()
    {
        nowCreated = true;
        // Stays registered until WhenDestroyed, so the figure follows the list even while the
        // lobby is disabled.
        CharacterManager.instance.CharacterObjectDataList.AddListenerDelegate(OnCharacterListChanged, getValue: true);
    }

    protected override void WhenEnabled()
    {
        if (!nowCreated)
            UpdateView_PreviewCharacter();
        // A rebuilt figure inherits the place of the one before, which a page may have moved, so
        // it is put back here.
        if (m_PreviewCharacter.Exists())
            SetLocation(m_PreviewCharacter, m_Locations.LobbyCharacter);
        MainCameraSwitch.OnMainCameraChangedEvent.Add(OnMainCameraChanged);
        nowCreated = false;
    }

    protected override void WhenDisabled() => MainCameraSwitch.OnMainCameraChangedEvent.Remove(OnMainCameraChanged);

    protected override void WhenDestroyed()
    {
        // The manager may be destroyed before the lobby, and then there is no list left to leave.
        if (CharacterManager.instance.Exists())
            CharacterManager.instance.CharacterObjectDataList.RemoveListenerDelegate(OnCharacterListChanged);
    }

    private static CharacterObject? CreatePreview(CharacterObjectData? data, SceneObject? replaced)
    {
        // May yield no model, so callers test the result before they touch the old figure's fields
        // or show anything.
        var model = CharacterManager.instance.CreateCharacter(data, CharacterTypes.Preview, highQualityModel: true, loadPartyObj: false);
        if (model.Exists() && replaced.Exists())
            SetLocation(model.Owner, replaced);
        return model;
    }

    private static void Stand(SceneObject model)
    {
        var character = model.Get<CharacterObject>();
        // A figure without controllers is left in whatever pose it has.
        if (!character.Exists() || character.Controllers is not { } controllers)
            return;

        controllers.AnimationController.SetAnimState(AnimState.StandIdle);
        controllers.AnimationController.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.StandIdleTrigger);
    }

    private void Present(SceneObject model)
    {
        m_PreviewCharacter = model;
        Preview.PreviewObject = model;
    }

    private void ShowPet(CharacterObject model)
    {
        model.LoadPreviewPetObject();
        var pet = model.PetObject;
        if (!pet.Exists())
            return;

        // Remembered before a place is sought, so that the next update can remove the pet even if
        // the stage has no place for it.
        m_PreviewPet = pet.Owner;
        var place = m_Locations.PetLocation.GetPetLocation(pet.PetIndex);
        if (!place.Exists())
            return;

        // World values are used, so the pet stands right whatever its parent is.
        m_PreviewPet.Position = place.Position;
        m_PreviewPet.Rotation = place.Rotation;
    }

    /// <summary>
    /// Both arguments are ignored, as the update asks the manager for the selected character
    /// itself.
    /// </summary>
    private void OnCharacterListChanged(CharacterObjectDataListImpl characters, ParameterType param) => UpdateView_PreviewCharacter();

    private void OnMainCameraChanged(Camera? camera) => m_Properties.Camera = camera;
}

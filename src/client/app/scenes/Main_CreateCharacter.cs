/*
 * Holds the places, cameras and viewing styles for making and choosing characters, and hands them
 * out on request. Callers reach it through the static Instance, which finds the component among
 * the loaded objects and keeps it. Places are asked for by realm and styles by class index; both
 * answer null for a number that they do not know, so callers have to check. While the component is
 * enabled it follows the main camera: each change is stored in the camera settings, and the view
 * of the new camera is narrowed at once.
 */
using System.Numerics;
using Engine;

/// <summary>The stage on which characters are made and chosen: a place for each realm, and a way to look at each class.</summary>
public sealed class Main_CreateCharacter : Component
{
    [Record]
    public sealed class PropertyCollection_CameraSettings
    {
        public SceneObject m_CameraContaier;

        /// <summary>
        /// Written by OnMainCameraChanged, and null until that first runs or when it is handed no
        /// camera. CameraObject then falls back to the camera of the controller.
        /// </summary>
        public Camera? Camera { get; set; }
        public SceneObject CameraContainer => m_CameraContaier;
    }

    [Record]
    public sealed class PropertyCollection_Locations
    {
        public SceneObject m_CameraRealm1;
        public SceneObject m_CameraRealm2;
        public SceneObject m_CharacterRealm1;
        public SceneObject m_CharacterRealm2;
        public SceneObject m_AudioListenerRealm1;
        public SceneObject m_AudioListenerRealm2;

        /// <summary>Where the camera watches a skill from.</summary>
        public SceneObject m_SkillCameraRealm1;
        public SceneObject m_SkillCameraRealm2;
        /// <summary>
        /// Null when the stage has no places for pets; GetPetLocation then answers null for every
        /// pet.
        /// </summary>
        [Optional] public PetManager.PetLocation? m_PetLocation;

        public SceneObject? GetCameraLocation(int reamlIndex) => OfRealm(reamlIndex, m_CameraRealm1, m_CameraRealm2);

        public SceneObject? GetCharacterLocation(int reamlIndex) => OfRealm(reamlIndex, m_CharacterRealm1, m_CharacterRealm2);

        public SceneObject? GetAudioListenerLocation(int reamlIndex) => OfRealm(reamlIndex, m_AudioListenerRealm1, m_AudioListenerRealm2);

        public SceneObject? GetSkillCameraLocation(int reamlIndex) => OfRealm(reamlIndex, m_SkillCameraRealm1, m_SkillCameraRealm2);

        public SceneObject? GetPetLocation(int realmIndex, int petIndex) => m_PetLocation?.GetPetLocation(realmIndex, petIndex);

        /// <summary>
        /// Decides for all four pairs of places, so that the fields ending in Realm1 belong to
        /// TARSK and those ending in Realm2 to HOLLIN. Any other number gives null and not a
        /// default place.
        /// </summary>
        private static SceneObject? OfRealm(int realm, SceneObject tarsk, SceneObject hollin) => realm switch
        {
            (int)E_REALM.TARSK => tarsk,
            (int)E_REALM.HOLLIN => hollin,
            _ => null,
        };
    }

    /// <summary>How each class is shown: on the page of its creation, while its looks are changed, and on its own.</summary>
    [Record]
    public sealed class PropertyCollection_PreviewStyles
    {
        /// <summary>
        /// Each field calls the factory for itself and so starts with an object of its own:
        /// changing the style of one class leaves the others as they are.
        /// </summary>
        [Optional] public PreviewStyles m_Warrior = FromHeadToFoot();
        [Optional] public PreviewStyles m_Warlord = FromHeadToFoot();
        [Optional] public PreviewStyles m_Berserker = FromHeadToFoot();
        [Optional] public PreviewStyles m_Archer = FromHeadToFoot();
        [Optional] public PreviewStyles m_Oracle = FromHeadToFoot();
        [Optional] public PreviewStyles m_Huntress = FromHeadToFoot();
        [Optional] public PreviewStyles m_Guardian = FromHeadToFoot();
        [Optional] public PreviewStyles m_Saviour = FromHeadToFoot();
        [Optional] public PreviewStyles m_Protector = FromHeadToFoot();
        [Optional] public PreviewStyles m_Magician = FromHeadToFoot();
        [Optional] public PreviewStyles m_Wizard = FromHeadToFoot();
        [Optional] public PreviewStyles m_Witch = FromHeadToFoot();
        [Optional] public PreviewStyles m_Titan = FromHeadToFoot();
        [Optional] public PreviewStyles m_Sentinel = FromHeadToFoot();
        [Optional] public PreviewStyles m_Beast = FromHeadToFoot();
        [Optional] public PreviewStyles m_Blader = FromHeadToFoot();
        [Optional] public PreviewStyles m_Tempest = FromHeadToFoot();
        [Optional] public PreviewStyles m_Assassin = FromHeadToFoot();

        /// <summary>
        /// Only the six base classes have a style for changing looks. GetPreviewStyle_Custom leads
        /// the classes that grew from them back to these.
        /// </summary>
        [Optional] public PreviewStyles m_CustomWarrior = FromNear();
        [Optional] public PreviewStyles m_CustomArcher = FromNear();
        [Optional] public PreviewStyles m_CustomGuardian = FromNear();
        [Optional] public PreviewStyles m_CustomMagician = FromNear();
        [Optional] public PreviewStyles m_CustomTitan = FromNear();
        [Optional] public PreviewStyles m_CustomBlader = FromNear();

        /// <summary>
        /// These start with the same values as the styles of the creation page, but are separate
        /// objects, so either set can be tuned without the other.
        /// </summary>
        [Optional] public PreviewStyles m_PreviewWarrior = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewWarlord = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewBerserker = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewArcher = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewOracle = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewHuntress = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewGuardian = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewSaviour = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewProtector = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewMagician = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewWizard = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewWitch = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewTitan = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewSentinel = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewBeast = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewBlader = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewTempest = FromHeadToFoot();
        [Optional] public PreviewStyles m_PreviewAssassin = FromHeadToFoot();

        /// <summary>By the class, else by the class that it grew from; null for one that is none.</summary>
        public PreviewStyles? GetPreviewStyle(int characterIndex) => characterIndex switch
        {
            1001101 => m_Warrior,
            1001102 => m_Archer,
            1001103 => m_Magician,
            1001104 => m_Guardian,
            1001105 => m_Titan,
            1001106 => m_Blader,
            1002101 or 1003101 => m_Warlord,
            1002102 or 1003102 => m_Oracle,
            1002103 or 1003103 => m_Wizard,
            1002104 or 1003104 => m_Saviour,
            1002105 or 1003105 => m_Sentinel,
            1002106 or 1003106 => m_Tempest,
            1002201 or 1003201 => m_Berserker,
            1002202 or 1003202 => m_Huntress,
            1002203 or 1003203 => m_Witch,
            1002204 or 1003204 => m_Protector,
            1002205 or 1003205 => m_Beast,
            1002206 or 1003206 => m_Assassin,
            _ => OfRoot(characterIndex, m_Warrior, m_Archer, m_Magician, m_Guardian, m_Titan, m_Blader),
        };

        /// <summary>
        /// No class has an arm of its own here. 1001102 is not a base index, so OfRoot asks the
        /// table for its root, and a root of 1000002 gives m_CustomArcher. The arguments stand in
        /// the order that OfRoot expects, with the magician before the guardian, unlike the fields
        /// above.
        /// </summary>
        public PreviewStyles? GetPreviewStyle_Custom(int characterIndex) => OfRoot(
            characterIndex, m_CustomWarrior, m_CustomArcher, m_CustomMagician, m_CustomGuardian, m_CustomTitan, m_CustomBlader);

        /// <summary>
        /// An index without an arm, such as 1003101, goes to OfRoot and gets the style of the base
        /// class that is its root, or null when the table leads to none.
        /// </summary>
        public PreviewStyles? GetPreviewStyle_Preview(int characterIndex) => characterIndex switch
        {
            1001101 => m_PreviewWarrior,
            1001102 => m_PreviewArcher,
            1001103 => m_PreviewMagician,
            1001104 => m_PreviewGuardian,
            1001105 => m_PreviewTitan,
            1001106 => m_PreviewBlader,
            1002101 => m_PreviewWarlord,
            1002102 => m_PreviewOracle,
            1002103 => m_PreviewWizard,
            1002104 => m_PreviewSaviour,
            1002105 => m_PreviewSentinel,
            1002106 => m_PreviewTempest,
            1002201 => m_PreviewBerserker,
            1002202 => m_PreviewHuntress,
            1002203 => m_PreviewWitch,
            1002204 => m_PreviewProtector,
            1002205 => m_PreviewBeast,
            1002206 => m_PreviewAssassin,
            _ => OfRoot(
                characterIndex, m_PreviewWarrior, m_PreviewArcher, m_PreviewMagician, m_PreviewGuardian, m_PreviewTitan, m_PreviewBlader),
        };

        private static PreviewStyles FromHeadToFoot() => new() { CameraDistance = new(1.6f, 6.5f, 4.9f), SwipeAngleY = new(-4, 40, 4), CharacterSelectEffectName = "FX_Chosen" };

        /// <summary>
        /// All three distances are shorter than in FromHeadToFoot: 0.7 against 1.6, 5 against 6.5
        /// and 1.3 against 4.9. The swipe that changes the vertical angle is off, and a vertical
        /// swipe with one finger is allowed.
        /// </summary>
        private static PreviewStyles FromNear() => new()
        {
            CameraDistance = new(0.7f, 5, 1.3f),
            SwipeAngleY = new(0, 0, 2),
            ViewCenter = new(0, 1, 0.86f),
            AllowSwipeAngleY = false,
            AllowSwipeYWithOneFinger = true,
        };

        /// <summary>
        /// Finds the style of the base class behind an index. The result is null when neither the
        /// index nor its root is one of the six.
        /// </summary>
        private static PreviewStyles? OfRoot(
            int characterIndex,
            PreviewStyles warrior,
            PreviewStyles archer,
            PreviewStyles magician,
            PreviewStyles guardian,
            PreviewStyles titan,
            PreviewStyles blader)
        {
            // The index itself is tried first, so the table is asked only when it is no base
            // class: 1000004 gives 3 at once, which is the guardian.
            var root = BaseClass(characterIndex) ?? BaseClass(CharacterDataTable.instance.GetRootCharacterIndex(characterIndex));
            // The place in this array is the number from BaseClass: 0 for the warrior, then 1 to 5
            // for 1000002 to 1000006. The warrior's 1000110 lies outside that run and has its own
            // arm. If the order changed on one side only, classes would get each other's styles
            // without any error, as all six have the same type.
            return root is { } place ? new[] { warrior, archer, magician, guardian, titan, blader }[place] : null;
        }

        /// <summary>The six classes that characters begin with.</summary>
        private static int? BaseClass(int characterIndex) => characterIndex switch
        {
            1000110 => 0,
            >= 1000002 and <= 1000006 => characterIndex - 1000001,
            _ => null,
        };
    }

    /// <summary>
    /// Longer than the turn by 0.05 seconds, so an object already faces its new way shortly before
    /// it arrives.
    /// </summary>
    private const float MoveSeconds = 0.25f;
    private const float TurnSeconds = 0.2f;
    /// <summary>
    /// Has to be set again on each new main camera, because the value belongs to the camera and not
    /// to the stage.
    /// </summary>
    private const float FieldOfView = 34;

    /// <summary>
    /// May outlive the component that it points to, so it is read only through Instance, which
    /// tests it first.
    /// </summary>
    private static Main_CreateCharacter? m_Instance;

    public PropertyCollection_CameraSettings m_CameraSetting = new();
    public PropertyCollection_Locations m_Locations = new();
    [Optional] public PropertyCollection_PreviewStyles m_PreviewStyles = new();

    /// <summary>Seconds of the fades between the pages.</summary>
    [Optional] public float m_FadeOpenDuration = 0.05f;
    [Optional] public float m_FadeCloseDuration = 0.05f;

    /// <summary>
    /// Empty when the stage has no flags; ShowLobbyFlags then does nothing.
    /// </summary>
    [Optional] public SceneObject[] m_LobbyFlags = [];

    /// <summary>Only the scene of character creation has one.</summary>
    public static Main_CreateCharacter Instance
    {
        get
        {
            // Once the component is gone with its scene this test fails and the search runs again,
            // so nobody has to clear the field.
            if (m_Instance.Exists())
                return m_Instance;

            // The object is sought by the name of this class. Renaming the class without the
            // object in the scene would lead to the exception below.
            var stage = Loaded.Object(nameof(Main_CreateCharacter));
            if (!stage.Exists())
                throw new InvalidOperationException("not found Main_CreateCharacter object");
            // If the object lacks the component, what is stored here fails the test above, and the
            // next call searches afresh.
            m_Instance = stage.Get<Main_CreateCharacter>();
            return m_Instance.Exists() ? m_Instance : throw new InvalidOperationException("not found Main_CreateCharacter component");
        }
    }

    public PropertyCollection_CameraSettings CameraSetting => m_CameraSetting;
    /// <summary>The camera in its rig.</summary>
    public SceneObject CameraObject => m_CameraSetting.Camera is var camera && camera.Exists() ? camera.Owner : CameraController.instance.CameraComponent!.Owner;

    public PropertyCollection_Locations Locations => m_Locations;
    public PropertyCollection_PreviewStyles PreviewStyles => m_PreviewStyles;
    public float FadeOpenDuration => m_FadeOpenDuration;
    public float FadeCloseDuration => m_FadeCloseDuration;

    /// <param name="r">Degrees in the world.</param>
    public void MoveTo(SceneObject item, Vector3 p, Vector3 r)
    {
        item.MoveTo(p, MoveSeconds).Eased(Ease.InOutExpo);
        item.TurnTo(r, TurnSeconds).Eased(Ease.InOutExpo);
    }

    /// <summary>Figures look best from afar. In play the view is wider, and cut-scenes widen it again.</summary>
    public void NarrowView() => CameraObject.Get<Camera>()!.FieldOfView = FieldOfView;

    public void ShowLobbyFlags(bool show)
    {
        foreach (var flag in m_LobbyFlags)
            flag.Active = show;
    }

    /// <summary>
    /// Listens only while enabled, so a stage that is switched off does not narrow a camera that
    /// others are using.
    /// </summary>
    protected override void WhenEnabled() => MainCameraSwitch.OnMainCameraChangedEvent.Add(OnMainCameraChanged);

    /// <summary>
    /// Takes off the very handler that WhenEnabled added. Without this the event would go on
    /// calling a stage that is off, and enabling it again would add the handler anew.
    /// </summary>
    protected override void WhenDisabled() => MainCameraSwitch.OnMainCameraChangedEvent.Remove(OnMainCameraChanged);

    private void OnMainCameraChanged(Camera? camera)
    {
        // Stored first, because NarrowView reads it through CameraObject. When it is null, the
        // camera of the controller is narrowed instead.
        m_CameraSetting.Camera = camera;
        NarrowView();
    }
}

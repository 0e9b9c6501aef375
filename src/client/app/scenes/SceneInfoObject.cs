using System.Numerics;
using Engine;

/// <summary>What a map says about itself: its light and sounds. It also carries the ears of the player.</summary>
public sealed class SceneInfoObject : Component
{
    /// <summary>What the player hears from.</summary>
    public enum AudioListnerAttachModes
    {
        None = 0,
        PlayerHead = 1,
        MainCamera = 2,
        UI = 3,
    }

    [Record]
    public sealed class RefSceneObject
    {
        public string Id = "";
        public SceneObject Obj;
    }

    private CharacterObject? m_PlayerCharacter;
    private SoundListener? audioListner;

    private const string ENABLE_FOG_CUBEMAP_KEYWORD = "ENABLE_FOG_CUBEMAP", ENABLE_CUBEMAP_BOX_PROJECTION_KEYWORD = "ENABLE_BOX_PROJECTION";

    /// <summary>Fog takes the colour of the sky behind it.</summary>
    [Optional] public bool m_EnableFogCubemap;

    /// <summary>From where the sky is seen, relative to the eye.</summary>
    [Optional] public Vector4 m_FogCubemapCenterOffset;

    /// <summary>What is reflected stands on the walls of a room, not far away.</summary>
    [Optional] public bool m_EnableCubemapBoxProjection;

    /// <summary>Without one, the first light of the scene.</summary>
    [Optional] public SceneLight? mainLight;
    [Optional] public SoundSource? backgroundMusic;
    [Optional] public SoundSource? ambientSound;
    [Optional] public AudioListnerAttachModes audioListnerAttachMode = AudioListnerAttachModes.PlayerHead;
    [Optional] public RefSceneObject[] refSceneObjects = [];

    /// <summary>Told of the main light when the scene begins.</summary>
    public static XAction<SceneLight?> OnUpdateMainLight { get; } = new();

    public AudioListnerAttachModes AudioListnerAttachMode { get => audioListnerAttachMode; set => audioListnerAttachMode = value; }

    /// <summary>While there is one, he is listened from; else the camera is.</summary>
    public CharacterObject? playerCharacter
    {
        get => m_PlayerCharacter;
        set
        {
            m_PlayerCharacter = value;
            var isThere = value.Exists();
            if (CameraController.instance is var cameras && cameras.Exists() && cameras.CameraSwitch.Exists())
                cameras.CameraSwitch.EnableAudioListeners(!isThere);
            if (audioListner.Exists())
                audioListner.Enabled = isThere;
        }
    }

    public void SetAudioListenerTransform(Vector3 position, Quaternion rotation)
    {
        if (!audioListner.Exists())
            return;

        audioListner.Owner.Position = position;
        audioListner.Owner.Rotation = rotation;
    }

    public SceneObject? GetRefSceneObject(string id) => System.Array.Find(refSceneObjects, reference => reference.Id == id)?.Obj;

    /// <summary>Tells all shaders of the scene's fog and reflections.</summary>
    public void UpdateShaderKeyword()
    {
        ShaderValues.Global.Switch(ENABLE_FOG_CUBEMAP_KEYWORD, m_EnableFogCubemap);
        ShaderValues.Global.Set(ShaderHash.FogCubemapOffset, m_FogCubemapCenterOffset);
        ShaderValues.Global.Switch(ENABLE_CUBEMAP_BOX_PROJECTION_KEYWORD, m_EnableCubemapBoxProjection);
    }

    protected override void WhenEnabled() => UpdateShaderKeyword();

    protected override void WhenDestroyed()
    {
        m_EnableFogCubemap = m_EnableCubemapBoxProjection = false;
        UpdateShaderKeyword();
    }

    protected override void WhenCreated()
    {
        audioListner = new SceneObject("AudioListener").Add<SoundListener>();
        if (!mainLight.Exists())
            mainLight = Loaded.First<SceneLight>();
        OnUpdateMainLight.DoEach(mainLight);
    }

    protected override void EachLateFrame()
    {
        if (Camera.Main is var camera && camera.Exists() && m_PlayerCharacter.Exists() && FollowTarget(m_PlayerCharacter, camera) is var target && target.Exists())
            SetAudioListenerTransform(target.Position, camera.Owner.Rotation);
    }

    /// <summary>A player who drives something is hidden where he has boarded it: then the camera is with him.</summary>
    private SceneObject? FollowTarget(CharacterObject player, Camera camera) => audioListnerAttachMode switch
    {
        AudioListnerAttachModes.PlayerHead => player.IsLive ? player.HeadTransform : camera.Owner,
        AudioListnerAttachModes.MainCamera => camera.Owner,
        AudioListnerAttachModes.UI => UIManager.instance.Owner,
        _ => null,
    };
}

using System.Numerics;
using Engine;

/// <summary>A figure that the encyclopaedia shows on the lobby's stage, alone or as one side of a skill's preview.</summary>
public abstract class WikiModel(LivingObject actor)
{
    public LivingObject LivingObject => actor;

    /// <summary>Not any more once its scene is gone.</summary>
    public bool Exists => actor.Exists();

    /// <summary>Null unless it shows skills.</summary>
    private SkillWikiPreviewController? Preview => actor.Exists() ? actor.Controllers.BController as SkillWikiPreviewController : null;

    public abstract void DestroyModel();

    public void SetPosition(Vector3 position)
    {
        if (actor.Exists())
            actor.Owner.Position = position;
    }

    public void SetRotation(Quaternion rotation)
    {
        if (actor.Exists())
            actor.Owner.Rotation = rotation;
    }

    /// <summary>Shows it on the lobby's stage.</summary>
    public void SetLobbyPreviewCamera()
    {
        if (!actor.Exists())
            return;

        CrashReporter.instance.Log("PreviewController.Enable : WikiModel.SetLobbyPreviewCamera");
        var lobby = Main_Lobby.Instance;
        lobby.EnablePreview(actor.Owner, lobby.PreviewStyles.Wiki);
        actor.Controllers.AnimationController.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.StandIdleTrigger);
    }

    public void SetStandPosition(Vector3 position)
    {
        if (Preview is var preview && preview.Exists())
            preview.m_standPosition = position;
    }

    public void SetTarget(LivingObject target)
    {
        if (Preview is var preview && preview.Exists())
            preview.m_target = target;
    }

    public void SetSkillPreviewModelType(SkillPreviewController.SkillPreviewModelType type)
    {
        if (Preview is var preview && preview.Exists())
            preview.m_modelType = type;
    }

    /// <summary>The camera goes there, and follows the figure at that distance.</summary>
    public void SetTakeCamera(Vector3 cameraPosition, Quaternion cameraRotation)
    {
        if (Preview is var preview && !preview.Exists())
            return;

        var place = new SceneObject("Camera place") { Position = cameraPosition, Rotation = cameraRotation };
        Main_Lobby.Instance.SetCameraLocation(place);
        place.Destroy();
        preview.m_takeCameraPosition = cameraPosition - actor.Owner.Position;
    }
}

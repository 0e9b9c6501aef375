using System.Numerics;
using Engine;

namespace Brask.UI;

/// <summary>The name and the quest marks above an NPC.</summary>
public sealed class NPCNameTag : NameTag
{
    private const string TemplatePath = "UI/Prefab/NPCNameTag";

    /// <summary>Shown while the NPC has a quest to offer.</summary>
    public UIEffectLoader m_activeEffect;
    public Image m_questMarkRenderer;
    [Optional] public float m_adjustHeight = 0.1f;

    /// <summary>The tag is in the camera's picture.</summary>
    public bool IsVisible => m_name.IsLive && Camera.Main is var camera && camera.Exists() &&
        camera.WorldToViewport(Owner.Position) is { X: >= 0 and <= 1, Y: >= 0 and <= 1, Z: > 0 };

    /// <summary>Gives an actor a tag when the template has loaded, if he is still there then.</summary>
    public static void LoadFor(LivingObject owner, Action<NPCNameTag> onLoaded) =>
        GameResourceManager.instance.LoadAsync<SceneObject>(TemplatePath, LOAD_PRIORITY.CHARACTER, (_, loaded) =>
        {
            if (owner.Exists() && loaded is SceneObject template)
                onLoaded(template.Copy(owner.Owner).Get<NPCNameTag>()!);
        });

    /// <summary>Moves the tag above the owner's model. Until there is a model it shows no name.</summary>
    public void SetObject(LivingObject owner)
    {
        m_name.Text = owner.Name;
        var model = owner.m_LODGroup.Exists() ? owner.m_LODGroup.Owner : owner.BaseObject;
        SetActiveName(model.Exists());
        if (!model.Exists())
            return;

        var height = model.GetAbove<Collider>() switch
        {
            CapsuleCollider capsule => capsule.Height,
            BoxCollider box => box.Center.Y + box.Size.Y / 2,
            _ => 0,
        };
        Owner.Position = model.Position + Vector3.UnitY * (m_adjustHeight + height * model.LocalScale.Y);
    }

    public void SetActiveName(bool value) => m_name.Owner.Active = value;

    public void SetActiveIcon(bool value) => m_activeEffect.Owner.Active = value;

    public void SetActiveQuestMark(bool active, Sprite? sprite)
    {
        m_questMarkRenderer.Owner.Active = active;
        m_questMarkRenderer.Sprite = sprite;
    }
}

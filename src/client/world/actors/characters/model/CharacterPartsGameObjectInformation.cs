using System.Numerics;
using Engine;

/// <summary>The scene objects that frame a character's model, and those of the body that it transforms into.</summary>
public sealed class CharacterPartsGameObjectInformation(LivingObject owner)
{
    public const string SkinnedMeshName = "SkinnedMesh";

    private readonly LivingObject m_Owner = owner;
    private SceneObject? m_HeadTransform;

    public SceneObject? BaseGameObject { get; set; }

    /// <summary>Holds the parts. It waits below the owner until there is a model, so that it goes with him in any case.</summary>
    public SceneObject SkinnedMeshGameObject { get; set; } = new(SkinnedMeshName, owner.Owner);
    public SceneObject? BoneRootObject { get; set; }

    public SceneObject? AwakenTransformBaseObject { get; set; }
    public SceneObject? AwakenTransformSkinnedMeshObject { get; set; }
    public SceneObject? AwakenTransformWeaponBaseObject { get; set; }
    public SceneObject? AwakenTransformWeaponSkinnedMeshObject { get; set; }

    /// <summary>Where the character hears from.</summary>
    public SceneObject HeadTransform => m_HeadTransform.Exists() ? m_HeadTransform : m_Owner.Owner;

    public void SetVisibleSkinnedMeshObject(bool visible)
    {
        Show(SkinnedMeshGameObject, visible);
        Show(BoneRootObject, visible);
    }

    /// <summary>Hides the character in whichever body he is, or shows him again. The animators go on.</summary>
    public void ShowBody(bool visible)
    {
        SetVisibleSkinnedMeshObject(visible && !IsChangedModelAwakenObject());
        if (!AwakenTransformBaseObject.Exists() || AwakenTransformBaseObject.FindPath(ControllerCollection.ModelPath) is var model && !model.Exists())
            return;

        foreach (var part in model.Children)
            part.Active = visible;
    }

    public void ChangeFromSkinnedMeshObjectToAwakenObject()
    {
        SetVisibleSkinnedMeshObject(false);
        Show(AwakenTransformBaseObject, true);
    }

    public void ChangeFromAwakenObjectToSkinnedMeshObject()
    {
        SetVisibleSkinnedMeshObject(true);
        Show(AwakenTransformBaseObject, false);
    }

    public bool IsChangedModelAwakenObject() => AwakenTransformBaseObject.Exists() && AwakenTransformBaseObject.Active;

    public void UpdateHeadTransform()
    {
        if (!m_HeadTransform.Exists())
            m_HeadTransform = new("HeadPositionDummy", m_Owner.Owner);
        if (m_Owner.Owner.Get<CapsuleCollider>() is var capsule && capsule.Exists())
            m_HeadTransform.LocalPosition = new Vector3(0, capsule.Height, 0);
    }

    private static void Show(SceneObject? item, bool visible)
    {
        if (item.Exists())
            item.Active = visible;
    }
}

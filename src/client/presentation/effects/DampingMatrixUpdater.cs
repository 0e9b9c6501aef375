/*
 * Keeps a pose that trails behind a bone and gives the shader the matrix from the bone's present
 * pose to the trailing one. SetBone belongs before Initialize, which otherwise takes the
 * component's own object as the bone. The renderers all receive the one value set that each late
 * frame rewrites.
 */
using System.Numerics;
using Engine;

/// <summary>Lets what a character wears, such as wings, swing behind when its bone moves or turns: the more, the further out.</summary>
[FrameOrder(1001)]
public sealed class DampingMatrixUpdater : Component
{
    /// <summary>How fast it follows.</summary>
    public float m_PositionSpeed = 50;
    public float m_RotationSpeed = 5;

    /// <summary>How much more each metre from the bone hangs behind.</summary>
    public float Softness = 0.6f;

    private readonly ShaderValues m_Values = new();
    private SceneObject? m_TargetTransform;
    private Vector3 m_LastPosition;
    private Quaternion m_LastRotation = Quaternion.Identity;

    public void Initialize(Visual[] renderers)
    {
        Enabled = renderers.Length > 0;
        // The trailing pose starts at the bone itself, so nothing swings in at the start.
        if (!m_TargetTransform.Exists())
            m_TargetTransform = Owner;
        (m_LastPosition, m_LastRotation) = (m_TargetTransform.Position, m_TargetTransform.Rotation);
        m_Values.Switch("DRAGGED", on: true);
        UpdateValues(m_TargetTransform);
        foreach (var renderer in renderers)
            renderer.Values = m_Values;
    }

    public void SetBone(SceneObject bone) => m_TargetTransform = bone;

    protected override void EachLateFrame()
    {
        if (!m_TargetTransform.Exists())
            return;

        // The cap at 1 stops a long frame from overshooting: 0.03 s at speed 50 would give 1.5.
        m_LastPosition = Vector3.Lerp(m_LastPosition, m_TargetTransform.Position, MathF.Min(Clock.Delta * m_PositionSpeed, 1));
        m_LastRotation = Quaternion.Slerp(m_LastRotation, m_TargetTransform.Rotation, MathF.Min(Clock.Delta * m_RotationSpeed, 1));
        UpdateValues(m_TargetTransform);
    }

    private void UpdateValues(SceneObject bone)
    {
        // Undoes the bone's position, then its rotation; the next line applies the trailing pose.
        // For a bone at rest the product is the identity.
        var toBone = Matrix4x4.CreateTranslation(-bone.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(bone.Rotation));
        m_Values.Set(ShaderHash.LastObject2World, toBone * Matrix4x4.CreateFromQuaternion(m_LastRotation) * Matrix4x4.CreateTranslation(m_LastPosition));
        m_Values.Set("_DragRoot", new Vector4(bone.Position, Softness));
    }
}

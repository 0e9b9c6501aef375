using System.Numerics;
using Engine;

/// <summary>Shows a model on a page. It turns slowly by itself, and as the player swipes.</summary>
public sealed partial class PreviewController
{
    private const float DegreesPerSecond = 14;
    private const float DegreesAcross = 540;

    /// <summary>Seconds that the model stands still, at first and after a swipe.</summary>
    private const float Rest = 3;

    private float m_restUntil;

    /// <summary>The model that the player turns.</summary>
    public SceneObject? PreviewObject { get; set; }

    /// <summary>The one that it stands in for.</summary>
    public SceneObject? OriginalPreviewObject { get; set; }

    public void Enable(SceneObject model, SceneObject camera, SceneObject container, PreviewStyles style)
    {
        Disable();
        PreviewObject = model;
        m_restUntil = Clock.Time + Rest;
        if (style.AllowSwipeAngleX)
            Gestures.Swiped.Add(OnSwiped);
    }

    public void Disable()
    {
        Gestures.Swiped.Remove(OnSwiped);
        PreviewObject = null;
    }

    public void EachFrame()
    {
        if (PreviewObject.Exists() && Clock.Time > m_restUntil)
            Turn(DegreesPerSecond * Clock.Delta);
    }

    public void EachFixedStep() { }

    private void OnSwiped(Gesture swipe)
    {
        if (!PreviewObject.Exists())
            return;

        m_restUntil = Clock.Time + Rest;
        Turn(-swipe.Delta.X * DegreesAcross / Canvas.Pixels.X);
    }

    private void Turn(float degrees) => PreviewObject!.LocalAngles += new Vector3(0, degrees, 0);
}

/*
 * Slides its own box to a shown or a hidden place, each with its own duration and easing kept in a
 * PropertyCollection. Show and Hide both go through the static MoveTo, which can also move a box
 * that has no mover.
 */
using System.Numerics;
using Engine;

/// <summary>Moves its element between a place where it is seen and one where it is not.</summary>
[Addition]
public sealed class RectTransformMover : BComponent
{
    [Record]
    public sealed class PropertyCollection
    {
        public Vector3 m_PHide;
        public Vector3 m_PShow;
        public float m_TimeHide = 0.3f;
        public float m_TimeShow = 0.3f;
        public Ease m_EaseHide = Ease.Linear;
        public Ease m_EaseShow = Ease.Linear;

        public Vector3 PHide
        {
            get => m_PHide;
            set => m_PHide = value;
        }

        public Vector3 PShow
        {
            get => m_PShow;
            set => m_PShow = value;
        }

        public float TimeHide => m_TimeHide;
        public float TimeShow => m_TimeShow;
        public Ease EaseHide => m_EaseHide;
        public Ease EaseShow => m_EaseShow;
    }

    public PropertyCollection m_Properties = new();

    public PropertyCollection Properties => m_Properties;

    public void Show() => MoveTo(rectTransform, m_Properties.PShow, m_Properties.TimeShow, m_Properties.EaseShow);

    public void Hide() => MoveTo(rectTransform, m_Properties.PHide, m_Properties.TimeHide, m_Properties.EaseHide);

    public static void MoveTo(Box target, Vector3 to, float time, Ease ease)
    {
        // Stops the move under way first, so that a Hide during a Show does not leave two tweens
        // pulling the same box.
        Tweens.StopOn(target);
        // Z is dropped: the places are Vector3, but the move uses X and Y.
        target.MoveTo(new(to.X, to.Y), time).Eased(ease);
    }
}

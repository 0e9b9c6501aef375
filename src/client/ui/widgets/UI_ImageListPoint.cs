using System.Numerics;
using Engine;

/// <summary>A row of points that shows which of several pictures is seen.</summary>
public class UI_ImageListPoint : BComponent
{
    /// <summary>The two looks of a point.</summary>
    public readonly record struct OnOffPair(SceneObject On, SceneObject Off);

    private const float Gap = 10;
    private const string OnName = "UIControll_On";
    private const string OffName = "UIControll_Off";

    private readonly List<SceneObject> m_ListPoints = [];
    private readonly List<OnOffPair> m_PointAlert = [];

    /// <summary>Copied for each point.</summary>
    public SceneObject m_Point;

    public void SetListPoints(int countNum)
    {
        foreach (var point in m_ListPoints)
            point.Destroy();
        m_ListPoints.Clear();
        m_PointAlert.Clear();

        for (var i = 0; i < countNum; i++)
        {
            var point = m_Point.Copy(Owner);
            point.Active = true;
            m_ListPoints.Add(point);
            if (point.FindPath(OnName) is var on && on.Exists() && point.FindPath(OffName) is var off && off.Exists())
                m_PointAlert.Add(new(on, off));
        }
        SetListPointsPosition();
        TogglePointAlert(0);
    }

    /// <summary>Puts the points side by side in the middle.</summary>
    public void SetListPointsPosition()
    {
        var step = Box.Of(m_Point).Width + Gap;
        var first = (rectTransform.Width - (m_ListPoints.Count * step - Gap)) / 2;
        for (var i = 0; i < m_ListPoints.Count; i++)
            m_ListPoints[i].LocalPosition = new Vector3(first + i * step, 0, 0);
    }

    /// <summary>Lights one of the points, and none when there is no such one.</summary>
    public void TogglePointAlert(int index)
    {
        for (var i = 0; i < m_PointAlert.Count; i++)
        {
            m_PointAlert[i].On.Active = i == index;
            m_PointAlert[i].Off.Active = i != index;
        }
    }
}

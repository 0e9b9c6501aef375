using System.Numerics;
using Engine;

/// <summary>Of all waters below it, only the one nearest to the camera draws its mirror anew.</summary>
public sealed class WaterLumoxGroupHandler : Component
{
    /// <summary>Looks for its waters again in the next frame.</summary>
    public bool Refresh;

    private readonly List<WaterLumox> m_listWaterLumox = [];
    private int m_idxShortest;

    protected override void WhenCreated() => Collect();

    protected override void EachFrame()
    {
        if (Refresh)
            Collect();
        Refresh = false;

        var shortest = float.MaxValue;
        for (var i = 0; i < m_listWaterLumox.Count; i++)
        {
            if (!m_listWaterLumox[i].Exists())
                continue;

            var distance = Vector3.Distance(m_listWaterLumox[i].Owner.Position, WaterLumox.CameraPosition);
            if (distance < shortest)
                (m_idxShortest, shortest) = (i, distance);
        }
        for (var i = 0; i < m_listWaterLumox.Count; i++)
            m_listWaterLumox[i].UseCameraEffect = i == m_idxShortest;
    }

    private void Collect()
    {
        m_listWaterLumox.Clear();
        m_listWaterLumox.AddRange(Owner.GetAllBelow<WaterLumox>());
    }
}

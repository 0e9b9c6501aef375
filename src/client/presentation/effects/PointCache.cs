using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;

/// <summary>A movement of all corners of a mesh, baked frame by frame in hundredths.</summary>
public sealed class PointCacheData : DataAsset
{
    private const float Steps = 100;

    private int m_NumSamples;
    private float m_MinValue;
    private ushort[] m_EncodedVertexX = [], m_EncodedVertexY = [], m_EncodedVertexZ = [];

    /// <summary>How many frames it has.</summary>
    public int NumSamples => m_NumSamples;

    public int CornerCount => m_NumSamples == 0 ? 0 : m_EncodedVertexX.Length / m_NumSamples;

    /// <param name="frames">For each frame all corners, in the mesh's order.</param>
    public static PointCacheData Of(IReadOnlyCollection<Vector3[]> frames)
    {
        var all = frames.SelectMany(static corners => corners).ToArray();
        var least = all.Min(static corner => MathF.Min(corner.X, MathF.Min(corner.Y, corner.Z)));
        return new()
        {
            m_NumSamples = frames.Count,
            m_MinValue = least,
            m_EncodedVertexX = Array.ConvertAll(all, corner => Encode(corner.X)),
            m_EncodedVertexY = Array.ConvertAll(all, corner => Encode(corner.Y)),
            m_EncodedVertexZ = Array.ConvertAll(all, corner => Encode(corner.Z)),
        };

        ushort Encode(float value) => checked((ushort)MathF.Round((value - least) * Steps));
    }

    /// <param name="index">Counts the corners of one frame after the other.</param>
    public void Get(int index, out Vector3 vertex) =>
        vertex = new Vector3(m_EncodedVertexX[index], m_EncodedVertexY[index], m_EncodedVertexZ[index]) / Steps + new Vector3(m_MinValue);
}

/// <summary>Plays a baked movement on the mesh of its model, again and again. All who show that mesh show it too, so one of them plays for all.</summary>
public sealed class PointCacheAndReader : Component
{
    private static readonly ConditionalWeakTable<Mesh, PointCacheAndReader> Players = [];

    public PointCacheData? m_PointCacheData;
    public float m_Fps = 30;

    private Mesh? m_Mesh;
    private float m_TempTime;
    private int m_CurrentFrame;

    protected override void WhenStarted()
    {
        var mesh = Owner.Get<ModelVisual>() is var visual && visual.Exists() ? visual.Model?.Parts.FirstOrDefault()?.Mesh : null;
        if (mesh is null || !m_PointCacheData.Exists() || m_PointCacheData.CornerCount != mesh.Vertices.Length)
            Log.Warning($"{Owner.Name}: its baked movement does not fit its mesh");
        else
            m_Mesh = mesh;
    }

    protected override void EachFixedStep()
    {
        if (m_Mesh is null || Clock.Time <= m_TempTime + 1 / m_Fps || !Leads(m_Mesh))
            return;

        var vertices = m_Mesh.Vertices;
        for (var i = 0; i < vertices.Length; i++)
            m_PointCacheData!.Get(m_CurrentFrame * vertices.Length + i, out vertices[i].Position);
        m_Mesh.Refresh();
        m_CurrentFrame = (m_CurrentFrame + 1) % m_PointCacheData!.NumSamples;
        m_TempTime = Clock.Time;
    }

    /// <summary>Meshes stay in memory longer than scenes.</summary>
    protected override void WhenDisabled()
    {
        if (m_Mesh is not null && Players.TryGetValue(m_Mesh, out var leader) && leader == this)
            Players.Remove(m_Mesh);
    }

    private bool Leads(Mesh mesh)
    {
        if (!Players.TryGetValue(mesh, out var leader) || !leader.IsLive)
            Players.AddOrUpdate(mesh, leader = this);
        return leader == this;
    }
}

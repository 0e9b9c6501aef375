using System.Numerics;
using System.Text;
using Engine;

/// <summary>
/// Draws one kind of plant: the groups that are wholly seen together in a few calls, and each one that fades by itself.
/// </summary>
public sealed class CullingGroupRenderer
{
    /// <summary>A batch takes one fewer.</summary>
    public const int INSTANCE_PER_BATCH_LIMIT = 1000;

    /// <summary>Half the diagonal of a square whose side is 1.</summary>
    private const float HalfDiagonal = 0.70710677f;

    private readonly TerrainDetailData m_TerrainDetailData;
    private readonly Mesh? m_RenderMesh;
    private readonly int m_DrawLayer = Layers.IndexOf("Map_Grass");
    private readonly CullingGroupObject[] m_CullingGroups;
    private readonly List<CullingGroupObject> m_VisibleGroups = [];
    private readonly List<CullingGroupObject> m_FadingCullingGroups = [];
    private readonly List<Matrix4x4[]> m_DrawBatchBuffer = [];
    private readonly List<int> m_DrawBatchOffsetList = [];
    private readonly ShaderValues m_BaseValues;
    private float m_AmountScale = 1;
    private bool m_IsDirty = true;

    public CullingGroupRenderer(TerrainDetailData data)
    {
        (m_TerrainDetailData, m_RenderMesh) = (data, data.LoadRenderMesh());
        m_BaseValues = ValuesOf(data);
        m_CullingGroups = Array.ConvertAll(data.groups, group => new CullingGroupObject(group, data.GridSize * HalfDiagonal, ValuesOf(data)));
    }

    /// <summary>How many plants each batch holds.</summary>
    public IReadOnlyList<int> BatchSizes => m_DrawBatchOffsetList;

    /// <summary>From the next frame on only this part of each group is drawn, from 0 to 1.</summary>
    public void UpdateAmountScale(float scale) => (m_AmountScale, m_IsDirty) = (Math.Clamp(scale, 0, 1), true);

    /// <summary>Finds which groups come into range of a camera and which leave it.</summary>
    public void Look(Vector3 camera, Vector3 forward)
    {
        // The ball lies before the camera but for a little of it, so that a quick turn shows no bare ground.
        var reach = m_TerrainDetailData.DrawDistance / 2;
        var center = camera + forward * reach * 0.8f;
        foreach (var group in m_CullingGroups)
        {
            if (!group.Look(center, reach))
                continue;

            m_IsDirty |= m_VisibleGroups.Remove(group);
            if (!m_FadingCullingGroups.Contains(group))
                m_FadingCullingGroups.Add(group);
        }
    }

    public void Draw()
    {
        var left = 0;
        for (var i = 0; i < m_FadingCullingGroups.Count; i++)
        {
            var group = m_FadingCullingGroups[i];
            if (group.UpdateFade())
            {
                Draw(group.DrawTransforms, CountOf(group), group.Values);
                m_FadingCullingGroups[left++] = group;
            }
            else if (group.VisibleState == CullingGroupObject.VisibleStates.Visible)
            {
                m_VisibleGroups.Add(group);
                m_IsDirty = true;
            }
        }
        m_FadingCullingGroups.RemoveRange(left, m_FadingCullingGroups.Count - left);

        if (m_IsDirty)
            UpdateDrawBatch();
        m_IsDirty = false;
        for (var batch = 0; batch < m_DrawBatchBuffer.Count; batch++)
            Draw(m_DrawBatchBuffer[batch], m_DrawBatchOffsetList[batch], m_BaseValues);
    }

    public string GetStats()
    {
        var drawn = m_DrawBatchOffsetList.Sum();
        var triangles = (m_RenderMesh?.Indices.Length ?? 0) / 3 * drawn;
        return new StringBuilder("Group:").Append(m_CullingGroups.Length).Append("\nDrawObjects:").Append(drawn).Append("\nDrawTris:").Append(triangles).ToString();
    }

    private static ShaderValues ValuesOf(TerrainDetailData data)
    {
        var values = new ShaderValues();
        values.Set(ShaderHash.PigmentTexture, data.PigmentTexture);
        values.Set(ShaderHash.WindVectorTexture, data.WindVectorTexture);
        if (data.ArrayIndexTexture is { } sorts && Assets.Load<TextureArray>(data.Sorts) is { } colors)
        {
            values.Set(ShaderHash.ArrayIndexTexture, sorts);
            values.Set("_SortTex", colors);
        }
        values.Set(ShaderHash.WindSpeed, data.WindSpeed);
        values.Set(ShaderHash.WindPower, data.WindPower);
        values.Set(ShaderHash.CrossFadeFactor, CullingGroupObject.WholeFadeValue);
        values.Set(ShaderHash.TerrainBoundParam, CullingGroupManager.BoundOf(data.TerrainLeft, data.TerrainTop, data.TerrainRight, data.TerrainBottom));
        return values;
    }

    private int CountOf(CullingGroupObject group) => (int)(m_AmountScale * group.DrawTransforms.Length);

    private void Draw(Matrix4x4[] places, int count, ShaderValues values)
    {
        if (count > 0 && m_RenderMesh is not null)
            WorldSystem.Running?.DrawInstances(m_RenderMesh, m_TerrainDetailData.RenderMaterial, values, places, count, m_DrawLayer);
    }

    /// <summary>Copies the visible groups into as few batches as they fit into in their order. Only a group that no batch could hold is divided.</summary>
    private void UpdateDrawBatch()
    {
        for (var i = 0; i < m_DrawBatchOffsetList.Count; i++)
            m_DrawBatchOffsetList[i] = 0;

        var batch = 0;
        foreach (var group in m_VisibleGroups)
        {
            var count = CountOf(group);
            for (var from = 0; from < count; from += INSTANCE_PER_BATCH_LIMIT - 1)
                batch = AddToBatch(group.DrawTransforms.AsSpan(from, Math.Min(count - from, INSTANCE_PER_BATCH_LIMIT - 1)), batch);
        }
    }

    /// <returns>The batch that took them: the given one or a later one.</returns>
    private int AddToBatch(ReadOnlySpan<Matrix4x4> places, int batch)
    {
        while (true)
        {
            if (batch == m_DrawBatchBuffer.Count)
            {
                m_DrawBatchBuffer.Add(new Matrix4x4[INSTANCE_PER_BATCH_LIMIT]);
                m_DrawBatchOffsetList.Add(0);
            }
            if (m_DrawBatchOffsetList[batch] + places.Length < INSTANCE_PER_BATCH_LIMIT)
                break;
            batch++;
        }
        places.CopyTo(m_DrawBatchBuffer[batch].AsSpan(m_DrawBatchOffsetList[batch]));
        m_DrawBatchOffsetList[batch] += places.Length;
        return batch;
    }
}

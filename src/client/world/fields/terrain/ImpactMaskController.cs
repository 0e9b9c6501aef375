using System.Numerics;
using Engine;

/// <summary>
/// Remembers for a while where projectiles struck the grass, in a picture over the map whose alpha tells how much of it
/// stands. Both axes of its grid run against the world's.
/// </summary>
public sealed class ImpactMaskController
{
    private const float Struck = 0.3f;

    private const string IMPACT_MASK_KEYWORD = "ENABLE_IMPACTMASK";

    /// <summary>An impact marks the cells below these points around it.</summary>
    private static readonly Vector2[] m_Near = [new(0, 0), new(1, 1), new(-1, 1), new(1, -1), new(-1, -1)];

    private readonly List<int> m_ImpactMaskUpdateIndexList = [];
    private readonly List<int> m_Handled = [];
    private TerrainDetailSetting m_Setting = new();
    private bool m_AllowEnable;
    private Texture m_ImpactMask = new(1, 1);

    /// <summary>For each cell how much of its grass stands, and the part of the delay that is left before it rises.</summary>
    private (float Standing, float Delay)[] m_Cells = [];
    private float m_RestoreDelayDelta = 0.5f;
    private float m_RestoreDurationDelta = 6.25f;

    public bool Enabled { get; private set; }

    private int GridSize => m_Setting.m_ImpactMaskGridSize;

    public void Initialize(TerrainDetailSetting setting)
    {
        m_Setting = setting;
        m_AllowEnable = setting.m_EnableImpactEffect && GridSize > 0 && setting.m_ImpactMaskGrid.Length == GridSize * GridSize;
        Enable(m_AllowEnable);
        if (!m_AllowEnable)
            return;

        if (setting.m_ImpactRestoreDelay > 0)
            m_RestoreDelayDelta = 1 / setting.m_ImpactRestoreDelay;
        if (setting.m_ImpactRestoreDuration > 0)
            m_RestoreDurationDelta = 1 / setting.m_ImpactRestoreDuration;
        m_Cells = new (float, float)[GridSize * GridSize];
        m_ImpactMask = new Texture(GridSize, GridSize, new byte[m_Cells.Length * 4]);
        for (var cell = 0; cell < m_Cells.Length; cell++)
            SetCell(cell, 1, 0);
        ShaderValues.Global.Set(ShaderHash.ImpactMask, m_ImpactMask);
    }

    /// <summary>On only where the map allows it.</summary>
    public void Enable(bool enable)
    {
        Enabled = enable && m_AllowEnable;
        ShaderValues.Global.Set(IMPACT_MASK_KEYWORD, Enabled ? 1 : 0);
    }

    public void OnImpact(Vector3 position)
    {
        if (!Enabled || CellAt(position.X, position.Z) < 0)
            return;

        m_Handled.Clear();
        foreach (var offset in m_Near)
        {
            var spot = position + new Vector3(offset.X, 0, offset.Y);
            var cell = CellAt(spot.X, spot.Z);
            if (cell < 0 || m_Handled.Contains(cell))
                continue;

            m_Handled.Add(cell);
            if (m_Cells[cell].Standing > Struck && m_Setting.m_ImpactMaskGrid[cell])
                ShowEffect(spot);
            SetCell(cell, Struck, 1);
            if (!m_ImpactMaskUpdateIndexList.Contains(cell))
                m_ImpactMaskUpdateIndexList.Add(cell);
        }
    }

    /// <summary>Lets what was struck rise again, after a while.</summary>
    public void UpdateMaskTexture()
    {
        if (!Enabled)
            return;

        for (var i = m_ImpactMaskUpdateIndexList.Count - 1; i >= 0; i--)
        {
            var cell = m_ImpactMaskUpdateIndexList[i];
            var (standing, delay) = m_Cells[cell];
            if (delay > 0)
                m_Cells[cell].Delay -= Clock.Delta * m_RestoreDelayDelta;
            else if (standing < 1)
                SetCell(cell, MathF.Min(standing + Clock.Delta * m_RestoreDurationDelta, 1), 0);
            else
                m_ImpactMaskUpdateIndexList.RemoveAt(i);
        }
    }

    /// <summary>−1 beside the map, to which its left and lower edge belong.</summary>
    private int CellAt(float x, float z)
    {
        var (left, bottom) = (m_Setting.m_GlobalTerrainLeft, m_Setting.m_GlobalTerrainBottom);
        var column = (int)MathF.Ceiling(GridSize * (1 - (x - left) / (m_Setting.m_GlobalTerrainRight - left))) - 1;
        var row = (int)MathF.Ceiling(GridSize * (1 - (z - bottom) / (m_Setting.m_GlobalTerrainTop - bottom))) - 1;
        return column >= 0 && column < GridSize && row >= 0 && row < GridSize ? column + GridSize * row : -1;
    }

    private void SetCell(int cell, float standing, float delay)
    {
        m_Cells[cell] = (standing, delay);
        m_ImpactMask.SetPixel(cell % GridSize, cell / GridSize, new(0, 0, 0, standing));
    }

    private void ShowEffect(Vector3 place)
    {
        if (EffectManager.instance is var effects && effects.Exists() && m_Setting.m_ImpactEffectName.Length > 0)
            effects.CreateEffectAsync(new EffectCreateParam(m_Setting.m_ImpactEffectName, CharacterManager.instance.Player, null).SetOffset(place));
    }
}

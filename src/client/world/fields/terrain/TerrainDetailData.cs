using System.Numerics;
using Engine;

/// <summary>One kind of plant that covers the ground, drawn in many places at once.</summary>
public sealed class TerrainDetailData : DataAsset
{
    /// <summary>The model file that has the plant, and the name of its mesh there.</summary>
    public string Model = "", Plant = "";
    public PlaceGroup[] groups = [];

    /// <summary>Pictures over the terrain: the colour of the plants at each place, and where the wind blows to (red, green) and how strongly (blue).</summary>
    public TerrainPicture Pigment = new(), WindVector = new();

    /// <summary>
    /// Where plants of several sorts grow together: at each place which sort (red, in 255ths) and how tall it is (green, 1 for twice
    /// its height). The texture array of that path has the colours of each.
    /// </summary>
    public TerrainPicture? ArrayIndex;
    public string Sorts = "";
    public float WindSpeed = 2;
    public float WindPower = 2;

    /// <summary>The rectangle that the pictures cover.</summary>
    public float TerrainLeft, TerrainTop, TerrainRight, TerrainBottom;

    /// <summary>Groups are drawn up to this distance.</summary>
    public float DrawDistance = 50;

    /// <summary>Side of the square that a group's plants stand in.</summary>
    public float GridSize = 30;

    [field: NotKept]
    public Material RenderMaterial => field ??= new() { Name = Plant, Shading = Shading.Foliage, DoubleSided = true };

    [field: NotKept]
    public Texture PigmentTexture => field ??= Pigment.ToTexture();

    [field: NotKept]
    public Texture? ArrayIndexTexture => field ??= ArrayIndex?.ToTexture();

    [field: NotKept]
    public Texture WindVectorTexture => field ??= WindVector.ToTexture();

    /// <summary>Missing when its model is.</summary>
    public Mesh? LoadRenderMesh() => Array.Find(Assets.Load<ModelData>(Model)?.Parts ?? [], part => part.Name == Plant)?.Mesh;

    /// <summary>The plants of one square, in no order: the first half of them is half as thick everywhere.</summary>
    public sealed class PlaceGroup
    {
        private const int Numbers = 7;
        private const float Steps = 100;

        public Vector3 Center;

        /// <summary>For each plant its place from the centre, degrees, size, and how far its foot leans to x and z, all in hundredths but the degrees.</summary>
        private short[] m_Places = [];

        [NotKept] private Matrix4x4[]? m_Transforms;

        public Matrix4x4[] Transforms => m_Transforms ??= [.. Enumerable.Range(0, m_Places.Length / Numbers).Select(MatrixOf)];

        /// <param name="plants">Where each stands, how it is turned and how large it is, and the ground's normal there.</param>
        public static PlaceGroup Of(Vector3 center, IEnumerable<(Vector3 Place, float Turn, float Scale, Vector3 Up)> plants) => new()
        {
            Center = center,
            m_Places =
            [
                .. plants.SelectMany(plant => (float[])
                [
                    (plant.Place.X - center.X) * Steps, (plant.Place.Y - center.Y) * Steps, (plant.Place.Z - center.Z) * Steps,
                    plant.Turn, plant.Scale * Steps, plant.Up.X * Steps, plant.Up.Z * Steps,
                ]).Select(static number => (short)MathF.Round(number)),
            ],
        };

        private Matrix4x4 MatrixOf(int plant)
        {
            var numbers = m_Places.AsSpan(plant * Numbers, Numbers);
            var (leanX, leanZ) = (numbers[5] / Steps, numbers[6] / Steps);
            var up = new Vector3(leanX, MathF.Sqrt(MathF.Max(1 - leanX * leanX - leanZ * leanZ, 0.1f)), leanZ);
            // A shear instead of a turn: it follows the slope and still grows upwards.
            var slope = Matrix4x4.Identity;
            (slope.M12, slope.M32) = (-up.X / up.Y, -up.Z / up.Y);
            return Matrix4x4.CreateScale(numbers[4] / Steps) * Matrix4x4.CreateRotationY(numbers[3] * Angles.ToRadians) * slope
                * Matrix4x4.CreateTranslation(Center + new Vector3(numbers[0], numbers[1], numbers[2]) / Steps);
        }
    }
}

/// <summary>A small picture within a data file: four bytes a pixel, the top row first.</summary>
public sealed class TerrainPicture
{
    public int Width = 1, Height = 1;
    public byte[] Pixels = [255, 255, 255, 255];

    public Texture ToTexture() => new(Width, Height, Pixels);
}

/// <summary>What covers the ground of a map, and how projectiles leave their mark on it.</summary>
public sealed class TerrainDetailSetting : DataAsset
{
    public TerrainDetailData[] m_TerrainDetails = [];

    /// <summary>The rectangle of the whole map.</summary>
    public float m_GlobalTerrainLeft, m_GlobalTerrainTop, m_GlobalTerrainRight, m_GlobalTerrainBottom;

    public bool m_EnableImpactEffect;

    /// <summary>Cells on each side of the mask. Both axes run against the world's.</summary>
    public int m_ImpactMaskGridSize;

    /// <summary>Where there is something to hit.</summary>
    public bool[] m_ImpactMaskGrid = [];
    public string m_ImpactEffectName = "";

    /// <summary>Seconds until a mark begins to vanish, and until it is gone.</summary>
    public float m_ImpactRestoreDelay = 2;
    public float m_ImpactRestoreDuration = 0.16f;
}

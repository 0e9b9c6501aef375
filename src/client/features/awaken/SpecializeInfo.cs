/// <summary>A specialisation, as far as the selected character has come with it.</summary>
public partial class SpecializeInfo(SpecializeData data)
{
    public SpecializeData Data { get; } = data;
}

public partial class SpecializeData
{
    public string Name { get; set; } = "";
    public string CategoryName { get; set; } = "";
    public string IconName { get; set; } = "";
}

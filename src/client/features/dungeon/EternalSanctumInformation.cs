/// <summary>Floors, mode and waves of the eternal sanctum.</summary>
public partial class EternalSanctumInformation;

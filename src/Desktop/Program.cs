Console.WriteLine("Skerryhold");

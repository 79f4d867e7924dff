-- A small school. A date stands for its day number.
INSERT INTO Teacher (ID, Name) VALUES (7, 'Ann'), (8, 'Bo');
INSERT INTO KwotelClass (ID, Abbreviation, Schoolyear, Leerjaar) VALUES (39, '4A', 2023, 4), (40, '4A', 2024, 4), (41, '4B', 2024, 4);
INSERT INTO Class (ID, Abbreviation, ValidFrom, ValidTo) VALUES
  (400, '4A$1', '2024-09-01', '2025-08-31'), (410, '4B', '2024-09-01', NULL), (420, '4AB', '2024-09-01', NULL);
INSERT INTO Student (ID, Name, FirstName, ValidFrom, ValidTo) VALUES
  (1, 'Aerts', 'An', '2020-09-01', NULL), (2, 'baert', 'Bert', '2020-09-01', NULL), (3, 'Claes', 'Cis', '2020-09-01', '2024-12-31'),
  (4, 'Denis', 'Dirk', '2020-09-01', NULL), (5, 'Engels', 'Els', '2020-09-01', NULL);
-- Els changes from 4B to 4A in January.
INSERT INTO StudentClass (ID, Student, KwotelClass, ValidFrom, ValidTo) VALUES
  (10, 1, 39, '2023-09-01', '2024-08-31'), (11, 1, 40, '2024-09-01', '2025-08-31'), (12, 2, 40, '2024-09-01', '2025-08-31'),
  (13, 3, 40, '2024-09-01', '2025-08-31'), (14, 4, 41, '2024-09-01', '2025-08-31'),
  (15, 5, 41, '2024-09-01', '2025-01-05'), (16, 5, 40, '2025-01-06', '2025-08-31');

-- 101 lists its students by name; 102 has a second class until November; 104 follows 103.
INSERT INTO Course (ID, ScheduleID, Teacher, Subject, WeekFrequency, WeekOffset, ValidFrom, ValidTo) VALUES
  (100, 5000, 7, 1, 1, 0, '2024-09-01', '2025-08-31'), (101, 5001, 8, 1, 1, 0, '2024-09-01', '2025-08-31'),
  (102, 5002, 7, 1, 1, 0, '2024-09-01', '2025-08-31'), (103, 5003, 7, 1, 2, 1, '2024-09-01', '2024-10-31'),
  (104, 5003, 7, 1, 1, 0, '2024-11-01', '2025-08-31'), (105, NULL, 8, 1, 1, 0, '2024-09-01', '2025-08-31');
INSERT INTO CourseItem (ID, Course, Item, Options, ValidFrom, ValidTo) VALUES
  (1000, 100, 400, 0, '2024-09-01', '2025-08-31'), (1010, 101, 400, 1, '2024-09-01', '2025-08-31'),
  (1020, 102, 410, 0, '2024-09-01', '2025-08-31'), (1021, 102, 400, 0, '2024-09-01', '2024-10-31'),
  (1030, 103, 410, 0, '2024-09-01', '2025-08-31'), (1040, 104, 410, 0, '2024-09-01', '2025-08-31'),
  (1050, 105, 420, 0, '2024-09-01', '2025-08-31');
INSERT INTO StudentCourse (StudentChoice, StudentClass, CourseItem, Student, Course, ValidFrom, ValidTo) VALUES
  (1, 11, 1010, 1, 101, '2024-09-01', '2025-08-31'), (1, 12, 1010, 2, 101, '2025-02-01', '2025-08-31');

-- Tuesday's third hour, and one on Thursday that moves on 14 October.
INSERT INTO CourseSchedule (ID, Course, WeekHour, ValidFrom, ValidTo) VALUES
  (1, 100, 258, '2024-09-01', '2025-08-31'), (2, 100, 768, '2024-09-01', '2024-10-13'), (3, 100, 769, '2024-10-14', '2025-08-31'),
  (4, 101, 260, '2024-09-01', '2025-08-31');
INSERT INTO CourseRoom (ID, Course, WeekHour, Room, ValidFrom, ValidTo) VALUES
  (1, 100, 258, 30, '2024-09-01', '2024-10-09'), (2, 100, 258, 31, '2024-10-10', '2025-08-31'), (3, 100, 258, 32, '2024-10-03', '2025-08-31'),
  (4, 100, 258, NULL, '2024-09-01', '2024-10-08'), (5, 100, 768, 33, '2024-09-01', NULL);

INSERT INTO WeekTimeDay (ID, WeekTime, Name, WeekDay) VALUES (1, 1, 'dinsdag', 2), (3, 1, 'donderdag', 4);
INSERT INTO WeekTimeHour (ID, WeekTimeDay, Name, WeekHour, SecondFrom, SecondTo) VALUES
  (10, 1, '1', 256, 30600, 33600), (11, 1, '2', 257, 33600, 36600), (12, 1, '3', 258, 37500, 40500),
  (13, 1, '4', 259, 40500, 43500), (14, 1, '5', 260, 46800, 49800), (30, 3, '1', 768, 30600, 33600), (31, 3, '2', 769, 33600, 36600);
